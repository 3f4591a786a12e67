/** The product's mark; its name stands beside it. */
export const Mark = ({ className }: { className?: string | undefined }) => <img className={className} src="/icon.svg" alt="" />;
