import { startApp } from '@platform/app'
startApp({ id: 'x', entry: 'pages/index/index', pages: [{ path: 'pages/index/index', ownBar: true }], components: import.meta.glob(['./pages/**/*.vue', '!./pages/**/components/**']) })
