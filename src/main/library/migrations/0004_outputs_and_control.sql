CREATE TABLE outputs_new (
  id TEXT PRIMARY KEY,
  name TEXT NOT NULL,
  kind TEXT NOT NULL DEFAULT 'audience' CHECK (kind IN ('audience', 'stage')),
  display_id INTEGER,
  display_label TEXT,
  mode TEXT NOT NULL DEFAULT 'fullscreen' CHECK (mode IN ('fullscreen', 'window', 'headless')),
  enabled INTEGER NOT NULL DEFAULT 1 CHECK (enabled IN (0, 1)),
  layer_mask INTEGER NOT NULL DEFAULT 127 CHECK (layer_mask BETWEEN 0 AND 127),
  theme_id TEXT REFERENCES themes (id) ON DELETE SET NULL,
  position INTEGER NOT NULL,
  ndi_enabled INTEGER NOT NULL DEFAULT 0 CHECK (ndi_enabled IN (0, 1)),
  ndi_name TEXT,
  ndi_alpha INTEGER NOT NULL DEFAULT 1 CHECK (ndi_alpha IN (0, 1)),
  stage_layout_id TEXT,
  created_at TEXT NOT NULL DEFAULT (strftime('%Y-%m-%dT%H:%M:%fZ', 'now')),
  updated_at TEXT NOT NULL DEFAULT (strftime('%Y-%m-%dT%H:%M:%fZ', 'now'))
);
INSERT INTO outputs_new (
  id, name, kind, display_id, display_label, mode, enabled, layer_mask, theme_id, position, created_at, updated_at
)
SELECT id, name, kind, display_id, display_label, mode, enabled, layer_mask, theme_id, position, created_at, updated_at FROM outputs;
DROP TABLE outputs;
ALTER TABLE outputs_new RENAME TO outputs;

CREATE TABLE stage_layouts (
  id TEXT PRIMARY KEY,
  name TEXT NOT NULL,
  layout TEXT NOT NULL DEFAULT '{}' CHECK (json_valid(layout)),
  created_at TEXT NOT NULL DEFAULT (strftime('%Y-%m-%dT%H:%M:%fZ', 'now')),
  updated_at TEXT NOT NULL DEFAULT (strftime('%Y-%m-%dT%H:%M:%fZ', 'now'))
);

CREATE TABLE api_clients (
  id TEXT PRIMARY KEY,
  name TEXT NOT NULL,
  token_hash TEXT NOT NULL UNIQUE,
  paired_at TEXT NOT NULL DEFAULT (strftime('%Y-%m-%dT%H:%M:%fZ', 'now')),
  last_seen_at TEXT
);
