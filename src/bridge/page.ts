// The first script of every own page: gives it `orv` or `orvOutput` and keeps the link to the main process to itself.
export {};
