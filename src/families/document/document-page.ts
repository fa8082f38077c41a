import type { DocumentLine } from '../../engine/document-kind';
import type { DeclaredPage } from '../../services/navigation';
import type { DocumentDeclaration, DocumentTab, DocumentTabsDeclaration } from './document-declaration';
import { DocumentForm } from './document-form';

/** A page on which a new document is entered, or an existing one changed. */
export const documentPage = <Head extends object, Line extends DocumentLine, Row = void>(
  declaration: DocumentDeclaration<Head, Line, Row>,
): DeclaredPage => ({ component: DocumentForm, declaration });

/** A page on which two documents are entered, each behind its tab. */
export const documentTabsPage = <Head extends object, Line extends DocumentLine, OtherHead extends object, OtherLine extends DocumentLine>(
  declaration: DocumentTabsDeclaration<readonly [DocumentTab<Head, Line>, DocumentTab<OtherHead, OtherLine>]>,
): DeclaredPage => ({ component: DocumentForm, declaration });
