CREATE TABLE api_bible_verses (
  bible_id TEXT NOT NULL,
  book TEXT NOT NULL,
  chapter INTEGER NOT NULL CHECK (chapter > 0),
  verse INTEGER NOT NULL CHECK (verse > 0),
  -- Empty when the Bible has no such verse, so that it is not asked for again.
  text TEXT NOT NULL,
  fums_token TEXT,
  fetched_at TEXT NOT NULL DEFAULT (strftime('%Y-%m-%dT%H:%M:%fZ', 'now')),
  PRIMARY KEY (bible_id, book, chapter, verse)
) WITHOUT ROWID;

CREATE TABLE api_bible_bibles (
  id TEXT PRIMARY KEY,
  abbreviation TEXT NOT NULL,
  name TEXT NOT NULL,
  language TEXT NOT NULL,
  copyright TEXT,
  fetched_at TEXT NOT NULL DEFAULT (strftime('%Y-%m-%dT%H:%M:%fZ', 'now'))
);
