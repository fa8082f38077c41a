/** What the native shell is asked for on a device with this Android where the user has granted these groups. */
async function askedFor(osVersion: string, ...granted: string[]): Promise<unknown> {
  const state = (group: string): string => (granted.includes(group) ? 'granted' : 'prompt');
  const answers: Record<string, () => unknown> = {
    getInfo: () => ({ osVersion }),
    checkPermissions: () => ({ location: state('location'), bluetooth: state('bluetooth') }),
    requestPermissions: () => ({}),
  };
  // Stays undefined when no request is made, which is what the cases with everything granted
  // expect.
  let asked: unknown;
  // Capacitor builds a plug-in's native methods from these headers; "promise" sends their calls
  // through nativePromise below.
  const methods = Object.keys(answers).map((name) => ({ name, rtype: 'promise' }));
  const Capacitor = {
    PluginHeaders: ['Device', 'DevicePermissions'].map((name) => ({ name, methods })),
    nativePromise: async (_plugin: string, method: string, options: unknown) => {
      if (method === 'requestPermissions') asked = options;
      return answers[method]();
    },
  };
  // The module registers its plug-in while loading, so it has to be loaded afresh for each case,
  // and only after the globals are in place.
  vi.resetModules();
  // Capacitor takes the platform for Android when this global exists.
  vi.stubGlobal('androidBridge', {});
  vi.stubGlobal('Capacitor', Capacitor);
  const { requestPermissions } = await import('./permissions');
  await requestPermissions();
  return asked;
}

describe('requestPermissions', () => {
  beforeEach(() => void vi.spyOn(console, 'debug').mockReturnValue());
  afterEach(() => {
    vi.restoreAllMocks();
    vi.unstubAllGlobals();
  });

  // The list is requested whole: on Android 12 with location granted, the missing bluetooth alone
  // makes the check fail, and both groups are asked for.
  const everything = { permissions: ['location', 'bluetooth'] };
  it.each([
    ['11', [], { permissions: ['location'] }],
    ['11', ['location'], undefined],
    ['12', ['location'], everything],
    ['13.0.1', [], everything],
    ['14', ['location', 'bluetooth'], undefined],
  ])('on Android %s with %j granted asks for %j', async (osVersion, granted, asked) => {
    expect(await askedFor(osVersion, ...granted)).toEqual(asked);
  });
});
