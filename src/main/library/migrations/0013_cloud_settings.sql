CREATE TABLE cloud_records_new (
  church TEXT NOT NULL REFERENCES cloud_state (church) ON DELETE CASCADE,
  kind TEXT NOT NULL CHECK (
    kind IN ('song', 'theme', 'presentation', 'media', 'template', 'stage_layout', 'service', 'service_item', 'setting')
  ),
  id TEXT NOT NULL,
  rev INTEGER NOT NULL DEFAULT 0 CHECK (rev >= 0),
  seq INTEGER NOT NULL DEFAULT 0,
  dirty INTEGER NOT NULL DEFAULT 0 CHECK (dirty IN (0, 1)),
  base TEXT CHECK (base IS NULL OR json_valid(base)),
  parked TEXT CHECK (parked IS NULL OR json_valid(parked)),
  file TEXT CHECK (file IS NULL OR json_valid(file)),
  attempts INTEGER NOT NULL DEFAULT 0,
  error TEXT,
  updated_at TEXT NOT NULL DEFAULT (strftime('%Y-%m-%dT%H:%M:%fZ', 'now')),
  PRIMARY KEY (church, kind, id)
);
INSERT INTO cloud_records_new (church, kind, id, rev, seq, dirty, base, parked, file, attempts, error, updated_at)
SELECT church, kind, id, rev, seq, dirty, base, parked, file, attempts, error, updated_at FROM cloud_records;
DROP TABLE cloud_records;
ALTER TABLE cloud_records_new RENAME TO cloud_records;
CREATE INDEX cloud_records_dirty ON cloud_records (church, dirty) WHERE dirty = 1;
