/** What the application's menu asks the studio to do. */
export type MenuCommand = 'backups' | 'scriptures' | 'resetLayout';
