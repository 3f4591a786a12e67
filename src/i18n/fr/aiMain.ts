export const aiMain = {
  claudeOffline: 'Impossible de joindre Claude : cet ordinateur semble hors ligne. Orvella continue avec ses règles hors ligne.',
  claudeRateLimit:
    'Claude est occupé (limite de requêtes atteinte) ; Orvella réessaiera bientôt et utilise ses règles hors ligne en attendant.',
  deepgramKeyRefused:
    'Deepgram a refusé la clé d’API. Vérifiez DEEPGRAM_API_KEY dans le fichier .env ; l’écoute dans le cloud reste désactivée jusqu’à la correction.',
  cloudListeningStopped: 'L’écoute dans le cloud s’est arrêtée ({reason}) ; écoute sur cet ordinateur',
  noSpeechModel: 'Aucun modèle vocal n’est présent sur cet ordinateur. Téléchargez-en un dans Paramètres → IA et sous-titres.',
  modelDamaged:
    'Le modèle vocal téléchargé était endommagé (sa somme de contrôle ne correspondait pas) et a été supprimé. Choisissez Réessayer pour le télécharger de nouveau.',
  modelInterrupted: 'Le téléchargement a été interrompu ({reason}). Choisissez Réessayer pour reprendre là où il s’est arrêté.',
  modelCutShort: 'Le téléchargement s’est arrêté trop tôt ({done} sur {total}). Choisissez Réessayer pour reprendre là où il s’est arrêté.',
  modelNoSpace:
    'Espace disque insuffisant : le modèle vocal a besoin de {need} et le disque n’a que {free} de libre. Libérez de l’espace puis choisissez Réessayer.',
  removedChordLines: {
    one: '{count} ligne d’accords ou de notes qui n’étaient pas des paroles a été retirée.',
    other: '{count} lignes d’accords ou de notes qui n’étaient pas des paroles ont été retirées.',
  },
  notAKey: 'Cela ne ressemble pas à une clé : collez la clé entière, sans espaces.',
};
