#include "server/steps.h"

#include <iterator>

namespace game::server {

// Columns bear the names of the records' fields in proto/. Times are seconds since 1970. Of passwords, session ids and
// tokens there are only digests.
const char* const kSteps[] = {
    // Accounts, who owns a club, and clubs
    R"(
CREATE TABLE accounts(
  id INTEGER PRIMARY KEY AUTOINCREMENT, email TEXT NOT NULL UNIQUE COLLATE NOCASE,
  salt BLOB NOT NULL, password BLOB NOT NULL, second_code BLOB NOT NULL);
CREATE TABLE tokens(
  digest BLOB PRIMARY KEY, account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  kind INTEGER NOT NULL, waits_for_code INTEGER NOT NULL,
  wrong_codes INTEGER NOT NULL DEFAULT 0, ends_at INTEGER NOT NULL
) WITHOUT ROWID;

CREATE TABLE owners(
  id INTEGER PRIMARY KEY AUTOINCREMENT, uuid TEXT UNIQUE,
  account_id INTEGER UNIQUE REFERENCES accounts ON DELETE CASCADE);
CREATE TABLE users(
  id INTEGER PRIMARY KEY AUTOINCREMENT, owner_id INTEGER NOT NULL UNIQUE REFERENCES owners ON DELETE CASCADE,
  club_name TEXT NOT NULL DEFAULT '', short_club_name TEXT NOT NULL DEFAULT '',
  field_uniform_items TEXT NOT NULL, keeper_uniform_items TEXT NOT NULL,
  total_login_day INTEGER NOT NULL DEFAULT 0, division_id INTEGER NOT NULL DEFAULT 0,
  emblem_item_id INTEGER NOT NULL DEFAULT 0, assistant_item_id INTEGER NOT NULL DEFAULT 0,
  nationality_id INTEGER NOT NULL DEFAULT 0, hometown_id INTEGER NOT NULL DEFAULT 0,
  club_phrase_id INTEGER NOT NULL DEFAULT 0, nickname_id INTEGER NOT NULL DEFAULT 0,
  v260_tutorial_status INTEGER NOT NULL DEFAULT 0, game_status INTEGER NOT NULL DEFAULT 0,
  level INTEGER NOT NULL DEFAULT 0, supporter_cnt INTEGER NOT NULL DEFAULT 0,
  level_supporter_cnt INTEGER NOT NULL DEFAULT 0, game_point INTEGER NOT NULL DEFAULT 0,
  free_money INTEGER NOT NULL DEFAULT 0, toll_money INTEGER NOT NULL DEFAULT 0,
  medal INTEGER NOT NULL DEFAULT 0, match_point INTEGER NOT NULL DEFAULT 0,
  goal_token INTEGER NOT NULL DEFAULT 0, language_id INTEGER NOT NULL DEFAULT 0,
  region_id INTEGER NOT NULL DEFAULT 0, use_agreement INTEGER NOT NULL DEFAULT 0,
  played_at INTEGER NOT NULL DEFAULT 0,
  created_at INTEGER NOT NULL);
CREATE TABLE sessions(
  digest BLOB PRIMARY KEY, user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE, ends_at INTEGER NOT NULL
) WITHOUT ROWID;

CREATE TABLE footballers(
  id INTEGER PRIMARY KEY AUTOINCREMENT, user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  zq_id TEXT NOT NULL DEFAULT '', footballer_type INTEGER NOT NULL, footballer_id INTEGER NOT NULL,
  level INTEGER NOT NULL, level_experience INTEGER NOT NULL, exceed_experience INTEGER NOT NULL,
  experience INTEGER NOT NULL, limit_break INTEGER NOT NULL, awake_level INTEGER NOT NULL,
  ability_bonus_point INTEGER NOT NULL, ability_finish INTEGER NOT NULL, ability_heading INTEGER NOT NULL,
  ability_control INTEGER NOT NULL, ability_assist INTEGER NOT NULL, ability_vision INTEGER NOT NULL,
  ability_deffense INTEGER NOT NULL, ability_tackle INTEGER NOT NULL, ability_kick_power INTEGER NOT NULL,
  ability_kick_accuracy INTEGER NOT NULL, ability_speed INTEGER NOT NULL, ability_toughness INTEGER NOT NULL,
  ability_stamina INTEGER NOT NULL, ability_saving INTEGER NOT NULL, ability_jump INTEGER NOT NULL,
  ability_positioning INTEGER NOT NULL, ability_reaction INTEGER NOT NULL, ability_coaching INTEGER NOT NULL,
  skill_id1 INTEGER NOT NULL, skill_id2 INTEGER NOT NULL, skill_id3 INTEGER NOT NULL,
  setplay_skill_id INTEGER NOT NULL, passive_skill_id INTEGER NOT NULL, skill_slot_number INTEGER NOT NULL,
  skill_ball_item_id1 INTEGER NOT NULL, skill_ball_item_id2 INTEGER NOT NULL,
  skill_ball_item_id3 INTEGER NOT NULL, setplay_skill_ball_item_id INTEGER NOT NULL,
  passive_skill_ball_item_id INTEGER NOT NULL, other_uniform_number INTEGER NOT NULL,
  other_trade INTEGER NOT NULL, other_is_cup_helper INTEGER NOT NULL, other_protect INTEGER NOT NULL,
  other_abroad INTEGER NOT NULL, other_can_present INTEGER NOT NULL, other_can_trade INTEGER NOT NULL,
  other_user_footballer_name INTEGER NOT NULL, is_trade INTEGER NOT NULL, nft_type INTEGER NOT NULL);
CREATE INDEX footballers_of_users ON footballers(user_id);
CREATE TABLE decks(
  user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE, deck_num INTEGER NOT NULL, deck BLOB NOT NULL,
  PRIMARY KEY(user_id, deck_num)) WITHOUT ROWID;
CREATE TABLE formations(
  user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE, formation_id INTEGER NOT NULL,
  PRIMARY KEY(user_id, formation_id)) WITHOUT ROWID;
CREATE TABLE items(
  user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE, item_id INTEGER NOT NULL,
  cnt INTEGER NOT NULL CHECK(cnt > 0),
  PRIMARY KEY(user_id, item_id)) WITHOUT ROWID;
CREATE TABLE presents(
  id INTEGER PRIMARY KEY AUTOINCREMENT, user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  present_reason_id INTEGER NOT NULL, target_type INTEGER NOT NULL, target_value INTEGER NOT NULL, cnt INTEGER NOT NULL,
  created_at INTEGER NOT NULL);
CREATE INDEX presents_of_users ON presents(user_id);
)",
    // Which clubs each device plays, and how they move to another one; the club house; notices; replies that got lost
    R"(
ALTER TABLE users ADD COLUMN invitation_id INTEGER NOT NULL DEFAULT 0;
UPDATE users SET invitation_id = 100000000 + id * 7919;
CREATE INDEX users_by_invitation ON users(invitation_id);
CREATE TABLE devices(uuid TEXT PRIMARY KEY, division_id INTEGER NOT NULL DEFAULT 0) WITHOUT ROWID;
CREATE TABLE device_clubs(
  uuid TEXT NOT NULL REFERENCES devices ON DELETE CASCADE, user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  has_moved INTEGER NOT NULL DEFAULT 0, PRIMARY KEY(uuid, user_id)) WITHOUT ROWID;
CREATE TABLE transfers(
  user_id INTEGER PRIMARY KEY REFERENCES users ON DELETE CASCADE, salt BLOB NOT NULL DEFAULT '',
  password BLOB NOT NULL DEFAULT '', wrong_tries INTEGER NOT NULL DEFAULT 0, closed_until INTEGER NOT NULL DEFAULT 0,
  moved_at INTEGER NOT NULL DEFAULT 0);
ALTER TABLE footballers ADD COLUMN in_club_house INTEGER NOT NULL DEFAULT 0;
CREATE TABLE notices(
  id INTEGER PRIMARY KEY AUTOINCREMENT, user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  notice_type INTEGER NOT NULL, notice_value1 INTEGER NOT NULL, target_club_name TEXT NOT NULL,
  target_guild_name TEXT NOT NULL, read_flag INTEGER NOT NULL DEFAULT 0, created_at INTEGER NOT NULL);
CREATE INDEX notices_of_users ON notices(user_id);
CREATE TABLE replies(
  caller TEXT NOT NULL, command TEXT NOT NULL, token TEXT NOT NULL, reply TEXT NOT NULL, ends_at INTEGER NOT NULL,
  PRIMARY KEY(caller, command, token)) WITHOUT ROWID;
)",
    // Matches, how far clubs are with competitions, titles that were won, and guilds
    R"(
ALTER TABLE users ADD COLUMN match_point_at INTEGER NOT NULL DEFAULT 0;
CREATE TABLE titles(
  user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE, nickname_id INTEGER NOT NULL, created_at INTEGER NOT NULL,
  PRIMARY KEY(user_id, nickname_id)) WITHOUT ROWID;
CREATE TABLE matches(
  transaction_key TEXT PRIMARY KEY, user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  contest INTEGER NOT NULL, contest_id INTEGER NOT NULL, opponent_type INTEGER NOT NULL, opponent_id INTEGER NOT NULL,
  stage INTEGER NOT NULL DEFAULT 0, first_half TEXT NOT NULL DEFAULT '', whole_match TEXT NOT NULL DEFAULT '',
  user_score INTEGER NOT NULL DEFAULT 0, opponent_score INTEGER NOT NULL DEFAULT 0,
  has_given_up INTEGER NOT NULL DEFAULT 0, created_at INTEGER NOT NULL) WITHOUT ROWID;
CREATE INDEX matches_of_users ON matches(user_id, contest);
CREATE TABLE progress(
  user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE, kind INTEGER NOT NULL, id INTEGER NOT NULL,
  record TEXT NOT NULL, PRIMARY KEY(user_id, kind, id)) WITHOUT ROWID;
CREATE TABLE guilds(
  id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL UNIQUE COLLATE NOCASE, record TEXT NOT NULL,
  created_at INTEGER NOT NULL);
CREATE TABLE guild_members(
  user_id INTEGER PRIMARY KEY REFERENCES users ON DELETE CASCADE, guild_id INTEGER NOT NULL REFERENCES guilds ON DELETE CASCADE,
  role INTEGER NOT NULL, joined_at INTEGER NOT NULL);
CREATE INDEX members_of_guilds ON guild_members(guild_id);
CREATE TABLE guild_proposals(
  guild_id INTEGER NOT NULL REFERENCES guilds ON DELETE CASCADE, user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  by_guild INTEGER NOT NULL, comment TEXT NOT NULL, created_at INTEGER NOT NULL,
  PRIMARY KEY(guild_id, user_id, by_guild)) WITHOUT ROWID;
)",
    // What waits at home: received presents, stamps of the daily bonus, and what missions count
    R"(
ALTER TABLE presents ADD COLUMN received_at INTEGER NOT NULL DEFAULT 0;
ALTER TABLE users ADD COLUMN team_power INTEGER NOT NULL DEFAULT 0;
CREATE TABLE login_stamps(
  user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE, schedule_id INTEGER NOT NULL, day INTEGER NOT NULL,
  received_at INTEGER NOT NULL, PRIMARY KEY(user_id, schedule_id, day)) WITHOUT ROWID;
CREATE TABLE deeds(
  user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE, type INTEGER NOT NULL, cnt INTEGER NOT NULL,
  PRIMARY KEY(user_id, type)) WITHOUT ROWID;
CREATE TABLE missions_received(
  user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE, mission_id INTEGER NOT NULL,
  received_at INTEGER NOT NULL, PRIMARY KEY(user_id, mission_id)) WITHOUT ROWID;
)",
    // What scouts have brought home
    R"(
CREATE TABLE draws(
  id INTEGER PRIMARY KEY AUTOINCREMENT, user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  gacha_schedule_id INTEGER NOT NULL, of_items INTEGER NOT NULL, place INTEGER NOT NULL,
  target_type INTEGER NOT NULL, target_value INTEGER NOT NULL, target_count INTEGER NOT NULL,
  cost_type INTEGER NOT NULL, cost_value INTEGER NOT NULL, ticket_item_id INTEGER NOT NULL,
  ticket_value INTEGER NOT NULL, created_at INTEGER NOT NULL);
CREATE INDEX draws_of_users ON draws(user_id, of_items, id);
)",
    // How owners call their footballers
    R"(ALTER TABLE footballers ADD COLUMN own_name TEXT NOT NULL DEFAULT '';)",
    // Which parts of the game a club has been shown
    R"(ALTER TABLE users ADD COLUMN content_status INTEGER NOT NULL DEFAULT 0;)",
    // New clubs get numbers above those of the tables' clubs: a phone that knows only the number takes nobody for another
    R"(
INSERT INTO sqlite_sequence(name, seq)
  SELECT 'users', 0 WHERE NOT EXISTS(SELECT 1 FROM sqlite_sequence WHERE name = 'users');
UPDATE sqlite_sequence SET seq = max(seq, 1000) WHERE name = 'users';
)",
    // Tournaments: who plays in which group (0: he waits for one), and what everybody has won there. What prizes are for
    R"(
CREATE TABLE entrants(
  id INTEGER PRIMARY KEY, contest INTEGER NOT NULL, schedule_id INTEGER NOT NULL, group_id INTEGER NOT NULL,
  kind INTEGER NOT NULL, club_id INTEGER NOT NULL, team_strength INTEGER NOT NULL,
  point INTEGER NOT NULL DEFAULT 0, goal_diff INTEGER NOT NULL DEFAULT 0, goal_for INTEGER NOT NULL DEFAULT 0,
  goal_against INTEGER NOT NULL DEFAULT 0, win INTEGER NOT NULL DEFAULT 0, lose INTEGER NOT NULL DEFAULT 0,
  draw INTEGER NOT NULL DEFAULT 0, is_settled INTEGER NOT NULL DEFAULT 0, ranking INTEGER NOT NULL DEFAULT 0,
  award_token INTEGER NOT NULL DEFAULT 0, deck BLOB NOT NULL);
CREATE UNIQUE INDEX entrants_of_clubs ON entrants(club_id, kind, contest, schedule_id, group_id);
CREATE INDEX entrants_by_strength ON entrants(contest, schedule_id, group_id, team_strength);
CREATE INDEX entrants_by_place ON entrants(contest, schedule_id, group_id, point DESC, goal_diff DESC, goal_for DESC);
CREATE TABLE honours(
  week INTEGER NOT NULL, kind INTEGER NOT NULL, club_id INTEGER NOT NULL, earned_token INTEGER NOT NULL,
  num_rank1 INTEGER NOT NULL, num_rank2 INTEGER NOT NULL, num_rank3 INTEGER NOT NULL, total_entry_num INTEGER NOT NULL,
  PRIMARY KEY(week, kind, club_id)) WITHOUT ROWID;
CREATE INDEX honours_by_token ON honours(week, earned_token DESC, num_rank1 DESC, num_rank2 DESC, num_rank3 DESC);
CREATE TRIGGER tournaments_without_user AFTER DELETE ON users BEGIN
  DELETE FROM entrants WHERE club_id = old.id AND kind = 2;
  DELETE FROM honours WHERE club_id = old.id AND kind = 2;
END;
ALTER TABLE presents ADD COLUMN notice_value1 INTEGER NOT NULL DEFAULT 0;
ALTER TABLE presents ADD COLUMN notice_value2 INTEGER NOT NULL DEFAULT 0;
)",
    // What was said last in the chat
    R"(
CREATE TABLE chat_messages(
  id INTEGER PRIMARY KEY AUTOINCREMENT, user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  comment TEXT NOT NULL, short_club_name TEXT NOT NULL, said_at INTEGER NOT NULL);
)",
    // What guilds go through. Of those that are there it is known who has come
    R"(
CREATE TABLE guild_log(
  id INTEGER PRIMARY KEY AUTOINCREMENT, guild_id INTEGER NOT NULL REFERENCES guilds ON DELETE CASCADE,
  type INTEGER NOT NULL, user_id INTEGER NOT NULL, club_name TEXT NOT NULL,
  value1 INTEGER NOT NULL DEFAULT 0, value2 INTEGER NOT NULL DEFAULT 0, written_at INTEGER NOT NULL);
CREATE INDEX logs_of_guilds ON guild_log(guild_id, type);
INSERT INTO guild_log(guild_id, type, user_id, club_name, written_at)
  SELECT guild_id, 1, user_id, club_name, joined_at FROM guild_members JOIN users ON id = user_id ORDER BY joined_at;
)",
    // Kept replies no longer hold the time and the club
    "DELETE FROM replies;",
    // Wrong passwords of accounts, and devices whose club plays on another one
    R"(
ALTER TABLE accounts ADD COLUMN wrong_tries INTEGER NOT NULL DEFAULT 0;
ALTER TABLE accounts ADD COLUMN closed_until INTEGER NOT NULL DEFAULT 0;
ALTER TABLE devices ADD COLUMN is_left INTEGER NOT NULL DEFAULT 0;
)",
    // Which phone plays a club; and how match points have come back so far, by the clubs' levels: see AdoptPace
    R"(
ALTER TABLE users ADD COLUMN played_on TEXT NOT NULL DEFAULT '';
CREATE TABLE paces(level INTEGER NOT NULL, seconds INTEGER NOT NULL, most INTEGER NOT NULL, PRIMARY KEY(level, seconds)) WITHOUT ROWID;
WITH levels(level) AS (SELECT 1 UNION ALL SELECT level + 1 FROM levels WHERE level < 60)
  INSERT INTO paces SELECT level, 300, 10 + level / 2 FROM levels
          UNION ALL SELECT level, 1200, round(30 + (level - 1) * 42 / 59.0) FROM levels;
)",
    // Clubs on their way to another phone belonged to whoever had sent them off; phones that a club had left didn't know
    R"(
CREATE TEMP TABLE senders AS SELECT id, uuid, account_id FROM owners WHERE coalesce(uuid, account_id) IS NOT NULL AND id IN
  (SELECT owner_id FROM users JOIN device_clubs ON user_id = users.id WHERE has_moved);
UPDATE owners SET uuid = NULL, account_id = NULL WHERE id IN (SELECT id FROM senders);
INSERT INTO owners(uuid, account_id) SELECT uuid, account_id FROM senders;
DROP TABLE senders;
UPDATE devices SET is_left = 1 WHERE uuid NOT IN (SELECT uuid FROM device_clubs) AND EXISTS(SELECT 1 FROM transfers WHERE moved_at);
)",
    // Shirts have two digits
    "UPDATE footballers SET other_uniform_number = (other_uniform_number - 1) % 99 + 1 WHERE other_uniform_number > 99;",
    // What a tournament brings counts for the week after its end
    "UPDATE honours SET week = -week - 1 WHERE week > 0; UPDATE honours SET week = -week WHERE week < 0;",
    // The day of logins that was counted last, and the one that each stamp was for. 0: only its moment is known
    R"(
ALTER TABLE users ADD COLUMN login_day INTEGER NOT NULL DEFAULT 0;
ALTER TABLE login_stamps ADD COLUMN login_day INTEGER NOT NULL DEFAULT 0;
)",
    // Matches that their players have left at half time: a contest's prizes wait for them
    "CREATE INDEX left_matches ON matches(contest, contest_id) WHERE stage = 1;",
    // What is asked for often is found at once, however long a club has been playing. Of matches that were settled long ago,
    // only the score at half time is read again
    R"(
DROP INDEX matches_of_users;
CREATE INDEX matches_of_users ON matches(user_id, contest, stage, contest_id, created_at);
CREATE INDEX whole_matches ON matches(user_id, created_at) WHERE whole_match != '';
UPDATE matches SET first_half = json_object('user_score', json_extract(first_half, '$.user_score'),
                                            'opponent_score', json_extract(first_half, '$.opponent_score')),
                   whole_match = iif(whole_match = '', '', '{}')
  WHERE stage >= 3 AND length(first_half) > 99 AND created_at < unixepoch() - 7 * 86400;
CREATE INDEX told_matches ON matches(created_at) WHERE stage >= 3 AND length(first_half) > 99;
DROP INDEX presents_of_users;
CREATE INDEX presents_of_users ON presents(user_id, received_at > 0);
CREATE INDEX unread_notices ON notices(user_id) WHERE NOT read_flag;
CREATE INDEX draws_of_scouts ON draws(user_id, gacha_schedule_id, place);
CREATE INDEX proposals_to_users ON guild_proposals(user_id, by_guild);
CREATE INDEX devices_of_clubs ON device_clubs(user_id);
CREATE INDEX progress_by_kind ON progress(kind, id);
CREATE INDEX replies_by_end ON replies(ends_at);
CREATE INDEX replies_of_callers ON replies(caller, ends_at);
CREATE INDEX sessions_by_end ON sessions(ends_at);
CREATE INDEX sessions_of_users ON sessions(user_id);
CREATE INDEX tokens_by_end ON tokens(ends_at);
CREATE INDEX tokens_of_accounts ON tokens(account_id);
)",
    // What the server plays a match's halves with: the decks of kick-off, and what chance makes of them
    R"(
ALTER TABLE matches ADD COLUMN seed INTEGER NOT NULL DEFAULT 0;
ALTER TABLE matches ADD COLUMN ours BLOB NOT NULL DEFAULT '';
ALTER TABLE matches ADD COLUMN theirs BLOB NOT NULL DEFAULT '';
)",
    // Which round of a cup a notice tells of
    "ALTER TABLE notices ADD COLUMN notice_value2 INTEGER NOT NULL DEFAULT 0",
    // The newest notice that was there when a club looked at them last
    "ALTER TABLE users ADD COLUMN known_notice INTEGER NOT NULL DEFAULT 0",
    // Matches of tournaments that were played on without their player, until he hears of their end
    R"(
ALTER TABLE matches ADD COLUMN is_untold INTEGER NOT NULL DEFAULT 0;
CREATE INDEX untold_matches ON matches(user_id) WHERE is_untold;
)",
    // They are told with all else that a player hasn't heard of
    "DROP INDEX untold_matches; ALTER TABLE matches DROP COLUMN is_untold;",
};
const int kStepCount = std::size(kSteps);

}  // namespace game::server
