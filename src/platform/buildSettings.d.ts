/** The settings of a build, such as `import.meta.env.VITE_VERSION`; `settings.ts` has their default values. */
interface ImportMetaEnv {
  readonly [name: `VITE_${string}`]: string | undefined
}
