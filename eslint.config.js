import eslint from '@eslint/js';
import angular from 'angular-eslint';
import { defineConfig, globalIgnores } from 'eslint/config';
import tseslint from 'typescript-eslint';

/**
 * The rooms of src/, the upper ones first. A room uses what stands below it, never what stands above: imports of any form, lazy ones
 * and re-exports included.
 */
const rooms = ['shell', 'pages', 'families', 'engine', 'services', 'device'];

const importOf = (path, more = '') =>
  `:matches(ImportDeclaration, ExportNamedDeclaration, ExportAllDeclaration, ImportExpression)${more}[source.value=/${path}/]`;

const roomRules = rooms.slice(1).map((room) => {
  const above = rooms.slice(0, rooms.indexOf(room));
  const restrictions = [
    { selector: importOf(`\\.\\.\\u002F(${above.join('|')})\\u002F`), message: `${room}/ uses nothing of ${above.join('/, ')}/.` },
  ];
  if (room === 'engine') {
    restrictions.push({
      selector: importOf('^@ionic|^@angular\\u002F(?!core)|services\\u002F(?!amount-calc|code-list|env-settings)', '[importKind!="type"]'),
      message: 'engine/ runs without a screen: it is handed the services that need one and imports their types only.',
    });
  }
  return { files: [`src/${room}/**/*.ts`], rules: { 'no-restricted-syntax': ['error', ...restrictions] } };
});

export default defineConfig(
  globalIgnores(['dist/', 'android/', 'test-results/', 'playwright-report/', '.angular/']),
  eslint.configs.recommended,
  tseslint.configs.recommended,
  {
    files: ['**/*.ts'],
    languageOptions: { parserOptions: { projectService: true, tsconfigRootDir: import.meta.dirname } },
    rules: {
      // A save that nobody waits for is a line that may be lost unseen. `void` marks what may go its own way.
      '@typescript-eslint/no-floating-promises': 'error',
      '@typescript-eslint/consistent-type-imports': ['error', { fixStyle: 'inline-type-imports' }],
      '@typescript-eslint/no-unused-vars': ['error', { ignoreRestSiblings: true, argsIgnorePattern: '^_' }],
      '@typescript-eslint/no-empty-function': 'off',
      '@typescript-eslint/no-restricted-imports': [
        'error',
        {
          name: '@ionic/angular',
          allowTypeImports: true,
          message: "Its root drags every component into every page. Each has an entry of its own: '@ionic/angular/ion-button'.",
        },
      ],
    },
  },
  { files: ['src/**/*.ts'], extends: [angular.configs.tsRecommended], processor: angular.processInlineTemplates },
  { files: ['src/**/*.html'], extends: [angular.configs.templateRecommended] },
  // Fixtures of journeys that need no others say so with an empty pattern.
  { files: ['e2e/**/*.ts'], rules: { 'no-empty-pattern': 'off' } },
  { files: ['tools/**/*.js', '*.js'], languageOptions: { globals: { process: 'readonly', console: 'readonly', URL: 'readonly' } } },
  roomRules,
);
