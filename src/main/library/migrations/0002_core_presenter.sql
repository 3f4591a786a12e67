CREATE TABLE presentations (
  id TEXT PRIMARY KEY,
  title TEXT NOT NULL,
  source TEXT NOT NULL DEFAULT 'editor' CHECK (source IN ('editor', 'pptx')),
  theme_id TEXT REFERENCES themes (id) ON DELETE SET NULL,
  created_at TEXT NOT NULL DEFAULT (strftime('%Y-%m-%dT%H:%M:%fZ', 'now')),
  updated_at TEXT NOT NULL DEFAULT (strftime('%Y-%m-%dT%H:%M:%fZ', 'now'))
);
CREATE INDEX presentations_title ON presentations (title COLLATE NOCASE);

ALTER TABLE media ADD COLUMN settings TEXT NOT NULL DEFAULT '{}' CHECK (json_valid(settings));
CREATE INDEX media_file_name ON media (file_name COLLATE NOCASE);

CREATE TABLE message_templates (
  id TEXT PRIMARY KEY,
  name TEXT NOT NULL,
  template TEXT NOT NULL,
  style TEXT NOT NULL DEFAULT 'banner' CHECK (style IN ('banner', 'ticker')),
  targets TEXT NOT NULL DEFAULT 'all' CHECK (targets IN ('all', 'audience', 'stage')),
  position INTEGER NOT NULL,
  created_at TEXT NOT NULL DEFAULT (strftime('%Y-%m-%dT%H:%M:%fZ', 'now')),
  updated_at TEXT NOT NULL DEFAULT (strftime('%Y-%m-%dT%H:%M:%fZ', 'now'))
);

-- The first letters typed are looked up as fast as a whole word.
CREATE VIRTUAL TABLE songs_fts USING fts5 (
  song_id UNINDEXED, title, lyrics, tokenize = 'unicode61 remove_diacritics 2', prefix = '1 2 3'
);
-- Songs that were stored before the index existed are found as well.
INSERT INTO songs_fts (song_id, title, lyrics)
SELECT songs.id, songs.title, coalesce(group_concat(json_extract(slides.content, '$.text'), char(10) ORDER BY slides.position), '')
FROM songs LEFT JOIN slides ON slides.owner_type = 'song' AND slides.owner_id = songs.id
GROUP BY songs.id;

CREATE TABLE service_items_new (
  id TEXT PRIMARY KEY,
  service_id TEXT NOT NULL REFERENCES services (id) ON DELETE CASCADE,
  position INTEGER NOT NULL,
  item_type TEXT NOT NULL CHECK (item_type IN ('song', 'scripture', 'media', 'presentation', 'web', 'announcement', 'countdown')),
  ref_id TEXT,
  settings TEXT NOT NULL DEFAULT '{}' CHECK (json_valid(settings)),
  theme_id TEXT REFERENCES themes (id) ON DELETE SET NULL,
  created_at TEXT NOT NULL DEFAULT (strftime('%Y-%m-%dT%H:%M:%fZ', 'now')),
  UNIQUE (service_id, position)
);
INSERT INTO service_items_new (id, service_id, position, item_type, ref_id, settings, theme_id, created_at)
SELECT id, service_id, position, item_type, ref_id, settings, theme_id, created_at FROM service_items;
DROP TABLE service_items;
ALTER TABLE service_items_new RENAME TO service_items;
CREATE INDEX service_items_ref ON service_items (ref_id);
