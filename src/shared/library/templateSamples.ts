import type { TemplateContent, TemplateKind } from './templates.ts';

/** What a template shows while nothing is. */
export const SAMPLE_CONTENT: Readonly<Record<TemplateKind, TemplateContent>> = {
  scripture: {
    heading: null,
    label: 'John 3:16',
    sublabel: 'KJV',
    body: 'For God so loved the world, that he gave his only begotten Son, that whosoever believeth in him should not perish, but have everlasting life.',
  },
  lyrics: {
    heading: null,
    label: 'Amazing Grace',
    sublabel: 'John Newton',
    body: 'Amazing grace, how sweet the sound\nThat saved a wretch like me',
  },
  quotation: {
    heading: null,
    label: 'Charles Spurgeon',
    sublabel: null,
    body: 'Nobody ever outgrows Scripture; the book widens and deepens with our years.',
  },
};
