/**
 * French wording for listening, verse suggestions, live captions and song following, as a flat
 * record of strings with no logic. A name in braces is a slot to be filled before display, so it
 * must survive rewording letter for letter: 'Microphone {n}' with n = 2 reads 'Microphone 2'. The
 * hints state behaviour in exact terms, such as what leaves the computer in online mode or the 8
 * seconds of waiting after a manual slide change. Those figures are typed into the text, so they
 * must change with the behaviour. Keep the curly apostrophe, because a straight one would end the
 * single-quoted string.
 */
export const ai = {
  microphoneN: 'Microphone {n}',
  listening: 'Écoute',
  shortcut: '({key})',
  microphone: 'Microphone',
  modelAccurate: 'Précis (large-v3-turbo)',
  suggestions: 'Suggestions',
  autoMode: 'Mode automatique',
  autoModeHint:
    'Un verset entendu avec au moins ce niveau de confiance passe seul en direct. Les références dites à voix haute (« Jean trois seize ») sont en général à 95–100 %.',
  keyPoints: 'Points de la prédication',
  versesIn:
    'Les versets s’affichent en {translation}, quelle que soit la traduction citée par le prédicateur. Changez-la dans Ressources → Écritures.',
  liveCaptions: 'Sous-titres en direct',
  liveCaptionsHint:
    'Affichés sur les sorties où les sous-titres sont activés (Paramètres → Sorties et écrans) et sur les téléphones via la télécommande.',
  cloudMode: 'Mode en ligne',
  useCloudHint:
    'Désactivé : tout se passe sur cet ordinateur et aucun son ni texte n’en sort. Activé : le son de la prédication part chez Deepgram pour la transcription, et le texte transcrit chez Claude d’Anthropic pour la traduction des sous-titres, les points de la prédication et les versets difficiles à situer. Si Internet coupe, l’écoute continue ici.',
  followSinger: 'Suivre le chanteur',
  experimental: 'EXPÉRIMENTAL',
  followHint:
    'Écoute le microphone de louange et passe à la diapositive suivante quand la dernière ligne est chantée. Vos propres actions priment : le suivi attend 8 secondes après un changement de diapositive de votre part.',
  keyFromEnv: 'Dans le fichier .env',
  keySavedUnchecked: 'Enregistrée, mais {name} n’a pas pu être joint pour la vérifier (pas d’internet ?). Elle sera essayée à l’usage.',
  previewSuggestionsHint:
    'Assistant IA : un verset dont l’IA est assez sûre attend dans l’aperçu que vous l’envoyiez en direct (Espace). Il ne remplit qu’un aperçu vide ou rempli par l’IA ; ce que vous avez préparé reste.',
};
