ALTER TABLE outputs ADD COLUMN background_source TEXT CHECK (background_source IN ('ndi', 'cast', 'device'));
ALTER TABLE outputs ADD COLUMN background_id TEXT;
ALTER TABLE outputs ADD COLUMN background_name TEXT;
