// Runs before every other script of an own page.
export {};
