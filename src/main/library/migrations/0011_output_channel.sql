-- Null is the main channel.
ALTER TABLE outputs ADD COLUMN channel_id TEXT;
