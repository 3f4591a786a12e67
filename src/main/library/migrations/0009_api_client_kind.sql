ALTER TABLE api_clients ADD COLUMN kind TEXT NOT NULL DEFAULT 'remote' CHECK (kind IN ('remote', 'device'));
UPDATE api_clients SET kind = 'device' WHERE name = 'Stream Deck' OR name LIKE 'Bitfocus Companion%';
