ALTER TABLE services ADD COLUMN starts_at TEXT;
ALTER TABLE services ADD COLUMN attachments TEXT NOT NULL DEFAULT '[]' CHECK (json_valid(attachments));
ALTER TABLE services ADD COLUMN campus_id TEXT;
ALTER TABLE services ADD COLUMN master_id TEXT;
ALTER TABLE services ADD COLUMN master_rev INTEGER;

CREATE TABLE service_items_new (
  id TEXT PRIMARY KEY,
  service_id TEXT NOT NULL REFERENCES services (id) ON DELETE CASCADE,
  position INTEGER NOT NULL,
  item_type TEXT NOT NULL CHECK (
    item_type IN ('song', 'scripture', 'media', 'presentation', 'web', 'announcement', 'countdown', 'header')
  ),
  ref_id TEXT,
  settings TEXT NOT NULL DEFAULT '{}' CHECK (json_valid(settings)),
  theme_id TEXT REFERENCES themes (id) ON DELETE SET NULL,
  sort_key TEXT,
  duration_sec INTEGER CHECK (duration_sec IS NULL OR duration_sec >= 0),
  notes TEXT NOT NULL DEFAULT '',
  attachments TEXT NOT NULL DEFAULT '[]' CHECK (json_valid(attachments)),
  music_key TEXT,
  audio_ref TEXT CHECK (audio_ref IS NULL OR json_valid(audio_ref)),
  master_item_id TEXT,
  overridden INTEGER NOT NULL DEFAULT 0 CHECK (overridden IN (0, 1)),
  created_at TEXT NOT NULL DEFAULT (strftime('%Y-%m-%dT%H:%M:%fZ', 'now')),
  UNIQUE (service_id, position)
);
INSERT INTO service_items_new (id, service_id, position, item_type, ref_id, settings, theme_id, created_at)
SELECT id, service_id, position, item_type, ref_id, settings, theme_id, created_at FROM service_items;
DROP TABLE service_items;
ALTER TABLE service_items_new RENAME TO service_items;
CREATE INDEX service_items_ref ON service_items (ref_id);
