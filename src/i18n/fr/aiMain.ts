/**
 * Tells the user, in French, why online AI, speech recognition, a model download or the verse
 * index failed, and what to do next. Claude failures have separate sentences because some need
 * action (a refused key) while others just fall back to offline rules. Sizes must arrive with
 * their unit: done = '40 Mo' and total = '80 Mo' give '(40 Mo sur 80 Mo)'. Download texts keep
 * 'recommencer' (start over) apart from 'reprendre' (continue where it stopped), so swapping them
 * would mislead. Environment variable names stay untranslated. removedChordLines needs two forms
 * because noun, verb and participle agree with {count}.
 */
export const aiMain = {
  claudeUnavailable: 'Claude n’est pas configuré : ajoutez ANTHROPIC_API_KEY au fichier .env pour utiliser l’IA en ligne.',
  claudeOffline: 'Impossible de joindre Claude : cet ordinateur semble hors ligne. Orvella continue avec ses règles hors ligne.',
  claudeTimeout: 'Claude a mis trop de temps à répondre ; Orvella a donc utilisé ses règles hors ligne.',
  claudeAuth:
    'Claude a refusé la clé d’API. Vérifiez ANTHROPIC_API_KEY dans le fichier .env (elle est peut-être mal saisie, révoquée ou sans crédit).',
  claudeRateLimit:
    'Claude est occupé (limite de requêtes atteinte) ; Orvella réessaiera bientôt et utilise ses règles hors ligne en attendant.',
  claudeServer: 'Claude a rencontré un problème de son côté ; Orvella a donc utilisé ses règles hors ligne.',
  claudeRequest: 'Claude a rejeté la requête ; Orvella a donc utilisé ses règles hors ligne.',
  claudeBadOutput: 'Claude a donné une réponse inutilisable ; Orvella a donc utilisé ses règles hors ligne.',
  claudeRefused: 'Claude n’a pas voulu répondre cette fois ; Orvella a donc utilisé ses règles hors ligne.',
  claudeAborted: 'La requête à Claude a été annulée.',
  deepgramNoKey: 'Deepgram demande une clé d’API (DEEPGRAM_API_KEY).',
  deepgramKeyRefused:
    'Deepgram a refusé la clé d’API. Vérifiez DEEPGRAM_API_KEY dans le fichier .env ; l’écoute dans le cloud reste désactivée jusqu’à la correction.',
  deepgramNoCredit:
    'Deepgram indique que le compte n’a plus de crédit ; l’écoute dans le cloud est désactivée. Orvella peut écouter hors ligne.',
  deepgramAnswered: 'Deepgram a répondu {status} ; nouvel essai.',
  deepgramUnreachable: 'Impossible de joindre Deepgram ({reason}) ; nouvel essai.',
  cloudListeningStopped: 'L’écoute dans le cloud s’est arrêtée ({reason}) ; écoute sur cet ordinateur',
  suggestionGone: 'Cette suggestion n’est plus là',
  versesUnavailable: 'Les versets cités et paraphrasés sont indisponibles : {reason}',
  versesStopped: 'La recherche de versets s’est arrêtée : {reason}',
  noSpeechModel: 'Aucun modèle vocal n’est présent sur cet ordinateur. Téléchargez-en un dans Paramètres → IA et sous-titres.',
  speechKeepsStopping: 'Le moteur vocal s’arrête sans cesse. Consultez le journal.',
  speechStartFailed: 'Le moteur vocal n’a pas pu démarrer : {reason}',
  speechLoadFailed: 'Le modèle vocal n’a pas pu être chargé : {reason}',
  modelOffline:
    'Le modèle vocal n’a pas pu être téléchargé : cet ordinateur semble hors ligne. Connectez-vous à internet et choisissez Réessayer.',
  modelServerRefused: 'Le serveur de téléchargement a répondu {status}. Choisissez Réessayer pour recommencer.',
  modelWrongSize:
    'Le serveur de téléchargement a envoyé un fichier de mauvaise taille : il n’a pas été utilisé. Choisissez Réessayer pour recommencer.',
  modelDamaged:
    'Le modèle vocal téléchargé était endommagé (sa somme de contrôle ne correspondait pas) et a été supprimé. Choisissez Réessayer pour le télécharger de nouveau.',
  modelInterrupted: 'Le téléchargement a été interrompu ({reason}). Choisissez Réessayer pour reprendre là où il s’est arrêté.',
  modelCutShort: 'Le téléchargement s’est arrêté trop tôt ({done} sur {total}). Choisissez Réessayer pour reprendre là où il s’est arrêté.',
  modelStalled: 'Le téléchargement ne reçoit plus de données. Choisissez Réessayer pour reprendre là où il s’est arrêté.',
  modelNoSpace:
    'Espace disque insuffisant : le modèle vocal a besoin de {need} et le disque n’a que {free} de libre. Libérez de l’espace puis choisissez Réessayer.',
  modelSaveFailed: 'Le modèle vocal n’a pas pu être enregistré : {reason}',
  modelIncomplete:
    'Le modèle de recherche de versets dans {dir} est incomplet (il manque {files}). Lancez l’étape de construction qui récupère le modèle de recherche de versets.',
  indexDamaged: '{file} est endommagé ; lancez l’étape de construction qui refait l’index des versets.',
  indexMissing: 'L’index des versets est absent de {dir}. Lancez l’étape de construction qui crée l’index des versets.',
  indexOtherVersion:
    'L’index des versets dans {dir} a été créé par une autre version. Lancez l’étape de construction qui refait l’index des versets.',
  indexIncomplete: 'L’index des versets dans {dir} est incomplet. Lancez l’étape de construction qui refait l’index des versets.',
  indexInconsistent: 'L’index des versets dans {dir} est incohérent. Lancez l’étape de construction qui refait l’index des versets.',
  removedChordLines: {
    one: '{count} ligne d’accords ou de notes qui n’étaient pas des paroles a été retirée.',
    other: '{count} lignes d’accords ou de notes qui n’étaient pas des paroles ont été retirées.',
  },
  keyInEnvFile: 'Cette clé est dans le fichier .env : modifiez-la ou retirez-la là-bas.',
  notAKey: 'Cela ne ressemble pas à une clé : collez la clé entière, sans espaces.',
  keyRefused: 'Le service a refusé cette clé. Vérifiez qu’elle a été copiée en entier et qu’elle est toujours active.',
  hostedOff:
    'L’IA d’Orvella n’est pas disponible pour le moment. Collez votre propre clé dans Paramètres → IA et sous-titres, ou réessayez plus tard.',
  hostedSignedOut: 'Reconnectez-vous à votre église (Équipe) pour utiliser l’IA d’Orvella.',
  hostedOffline: 'Impossible de joindre l’IA d’Orvella ({reason}). L’écoute continue sur cet ordinateur.',
  hostedServer: 'L’IA d’Orvella a répondu par une erreur ({status}). Nouvel essai dans un instant.',
  translateNeedsClaude: 'Pour traduire des paroles, il faut Claude : collez une clé Claude dans Paramètres → IA et sous-titres.',
};
