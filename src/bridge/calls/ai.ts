export interface AiCalls {
  'ai.take'(suggestionId: string, to: 'live' | 'preview'): void;
  'ai.dismiss'(suggestionId: string): void;
}
