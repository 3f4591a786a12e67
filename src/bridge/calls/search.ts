import type { SearchResults } from '../../shared/library/searchResults.ts';

export interface SearchCalls {
  search(query: string): SearchResults;
}
