-- One row for each library kept on this computer; '' is its own, which is never synced.
CREATE TABLE cloud_state (
  church TEXT PRIMARY KEY,
  name TEXT NOT NULL,
  since INTEGER NOT NULL DEFAULT 0 CHECK (since >= 0),
  active INTEGER NOT NULL DEFAULT 0 CHECK (active IN (0, 1)),
  identity TEXT CHECK (identity IS NULL OR json_valid(identity)),
  updated_at TEXT NOT NULL DEFAULT (strftime('%Y-%m-%dT%H:%M:%fZ', 'now'))
);
CREATE UNIQUE INDEX cloud_state_one_active ON cloud_state (active) WHERE active = 1;

CREATE TABLE cloud_records (
  church TEXT NOT NULL REFERENCES cloud_state (church) ON DELETE CASCADE,
  kind TEXT NOT NULL CHECK (
    kind IN ('song', 'theme', 'presentation', 'media', 'template', 'stage_layout', 'service', 'service_item')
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
CREATE INDEX cloud_records_dirty ON cloud_records (church, dirty) WHERE dirty = 1;

CREATE TABLE cloud_stash (
  church TEXT NOT NULL,
  kind TEXT NOT NULL,
  id TEXT NOT NULL,
  doc TEXT NOT NULL CHECK (json_valid(doc)),
  PRIMARY KEY (church, kind, id)
);

CREATE TABLE cloud_notifications (
  id TEXT PRIMARY KEY,
  church TEXT NOT NULL,
  kind TEXT NOT NULL,
  title TEXT NOT NULL,
  body TEXT NOT NULL DEFAULT '',
  link TEXT,
  at TEXT NOT NULL DEFAULT (strftime('%Y-%m-%dT%H:%M:%fZ', 'now')),
  read INTEGER NOT NULL DEFAULT 0 CHECK (read IN (0, 1)),
  data TEXT CHECK (data IS NULL OR json_valid(data))
);
CREATE INDEX cloud_notifications_at ON cloud_notifications (at);
