ALTER TABLE service_sessions ADD COLUMN report_id TEXT;
ALTER TABLE service_sessions ADD COLUMN report_url TEXT;
