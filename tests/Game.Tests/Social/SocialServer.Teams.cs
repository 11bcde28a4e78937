/*
 * Holds the game state behind the social server and answers its requests. Serve picks a case by
 * path, acts for the calling player and returns the JSON reply, or throws a Refusal. Players,
 * teams and scores live in dictionaries in memory, and team events go out through Announce, which
 * also stores them as chat messages. Membership is kept twice, in PlayerState.Team and in
 * TeamState.Roles, and both sides have to change together.
 */
using Newtonsoft.Json.Linq;

namespace Korvane.Tests.Online;

// What the server knows of players, teams, boards and the tournament.
public sealed partial class SocialServer
{
    private sealed class PlayerState(string user)
    {
        /// <summary>
        /// Fixed from the user name, while Name starts the same and can be changed by
        /// "/player/save"; look players up by id, not by name.
        /// </summary>
        public string Id { get; } = "s-" + user;
        public string Name = user;
        public TeamState? Team;

        public JObject ToJson() => new()
        {
            ["social_id"] = Id, ["player_name"] = Name, ["country"] = "SE", ["profile_picture"] = null, ["level"] = 3,
            ["team"] = Team is null ? null : new JObject { ["team_id"] = Team.Id, ["name"] = Team.Name },
        };
    }

    private sealed class TeamState(string id, string name, int type)
    {
        public string Id => id;
        public string Name => name;
        public int Type => type;
        public string Channel => "team_" + id;
        /// <summary>
        /// Role 0 is a pending request, 1 a member, 2 the least that may accept or kick, and 3 the
        /// creator.
        /// </summary>
        public Dictionary<PlayerState, int> Roles { get; } = [];

        /// <summary>
        /// Pending requests are listed among the members but not counted in the size: a creator and
        /// one applicant give size 1 and two entries.
        /// </summary>
        public JObject ToJson() => new()
        {
            ["team_id"] = id, ["name"] = name, ["team_type"] = type, ["capacity"] = 30, ["size"] = Roles.Count(static r => r.Value > 0),
            ["team_members"] = new JArray(Roles.Select(static r => MemberJson(r.Key, r.Value))),
        };
    }

    /// <summary>States as the game reads them: 0 announced, 1 running, 2 over.</summary>
    public int TournamentState { get; set; } = 1;
    /// <summary>
    /// Keyed by social id, such as "s-u1", not by user name. Board looks up each key, so an id
    /// without a player makes it refuse with 404.
    /// </summary>
    public Dictionary<string, int> TournamentScores { get; } = [];
    public HashSet<string> Claims { get; } = [];

    private readonly Dictionary<string, PlayerState> _players = [];
    private readonly Dictionary<string, TeamState> _teams = [];
    private readonly Dictionary<string, int> _board = [];

    private static JObject MemberJson(PlayerState player, int role) => new()
    {
        ["social_id"] = player.Id, ["role"] = role, ["player_info"] = new JObject { ["player_name"] = player.Name },
    };

    /// <summary>
    /// Creates the player on first use, so naming a user is enough to register one; Find only looks
    /// up and refuses unknown ids.
    /// </summary>
    private PlayerState GetPlayer(string user) => _players.TryGetValue(user, out var player) ? player : _players[user] = new PlayerState(user);
    private PlayerState Find(JToken? socialId) => _players.Values.FirstOrDefault(p => p.Id == (string?)socialId) ?? throw new Refusal(404, 2, "No such player");
    /// <summary>
    /// Refuses a player without a team or below the wanted role. The lookup in Roles relies on Team
    /// being set only for players who have an entry there.
    /// </summary>
    private static TeamState TeamOf(PlayerState player, int role = 1) =>
        player.Team is { } team && team.Roles[player] >= role ? team : throw new Refusal(403, 3, "Not allowed");

    private JToken? Serve(string path, JObject body, PlayerState me)
    {
        switch (path)
        {
            case "/player": return me.ToJson();
            case "/player/save":
                me.Name = (string)body["player_name"]!;
                return me.ToJson();

            case "/team/create":
                // Both ids are computed before the new entry is stored, so key and team agree:
                // with two teams present, both are "3".
                var created = _teams[$"{_teams.Count + 1}"] = me.Team = new TeamState($"{_teams.Count + 1}", (string)body["name"]!, (int)body["team_type"]!);
                created.Roles[me] = 3;
                return created.ToJson();
            case "/team/suggest": return new JArray(_teams.Values.Select(static t => t.ToJson()));
            case "/team/detail": return Team(body).ToJson();
            case "/team/join":
                var joined = Team(body);
                // Type 0 takes the player in at once. Otherwise a role 0 entry is added and Team
                // stays unset until someone accepts; TryAdd keeps a repeated request from being
                // announced again or lowering an existing role.
                if (joined.Type == 0) Join(joined, me);
                else if (joined.Roles.TryAdd(me, 0)) Announce(joined.Channel, me, "join_request",
                    new JObject { ["social_id"] = me.Id, ["player_name"] = me.Name });
                return joined.ToJson();
            case "/team/join_requests": return new JArray(TeamOf(me, 2).Roles.Where(static r => r.Value == 0).Select(static r => MemberJson(r.Key, 0)));
            case "/team/accept":
                // Find runs only after the caller's role has been checked, so a plain member gets
                // 403 even for an unknown target.
                Join(TeamOf(me, 2), Find(body["target_social_id"]), me);
                return TeamOf(me).ToJson();
            case "/team/kick_member":
                var kicked = Find(body["target_social_id"]);
                TeamOf(me, 2).Roles.Remove(kicked);
                kicked.Team = null;
                // Goes to the kicked player's own channel, not to the team's.
                Announce("player_" + kicked.Id, me, "kick", new JObject { ["target_social_id"] = kicked.Id });
                return TeamOf(me).ToJson();
            case "/team/leave":
                // The team is kept in a local because the channel and the reply need it after
                // me.Team is cleared.
                var left = TeamOf(me);
                left.Roles.Remove(me);
                me.Team = null;
                Announce(left.Channel, me, "member_left", new JObject { ["social_id"] = me.Id, ["player_name"] = me.Name, ["team_id"] = left.Id });
                return left.ToJson();

            case "/leaderboard/get_user": return Row(me, _board.GetValueOrDefault(me.Id));
            case "/leaderboard/5/score":
                // "incr" adds to the stored score, with 0 for a newcomer; any other operation
                // replaces it. From 40, a score of 5 gives 45 with "incr" and 5 without.
                _board[me.Id] = (int)body["score"]! + ((string)body["operation"]! == "incr" ? _board.GetValueOrDefault(me.Id) : 0);
                return Row(me, _board[me.Id]);
            case "/leaderboard/get_board_ext":
                return new JObject { ["global"] = new JObject { ["next"] = 0, ["records"] = Board(_board) },
                    ["local"] = new JObject { ["records"] = new JArray() } };

            case "/tournament/all":
                // A finished tournament disappears from this list and shows up under
                // "/tournament/result" instead, until the player claims it.
                return new JObject { ["server_time"] = Now, ["tournaments"] = TournamentState == 2 ? new JArray() : new JArray(Tournament()) };
            case "/tournament/mine":
                return new JObject { ["tournaments"] = TournamentScores.ContainsKey(me.Id) ? new JArray(new JObject { ["id"] = 7, ["schedule_id"] = 3 })
                    : new JArray() };
            case "/tournament/result":
                return new JObject { ["tournaments"] = TournamentState == 2 && !Claims.Contains(me.Id) ? new JArray(Tournament()) : new JArray() };
            case "/tournament/join":
                // Joining again keeps the score already reached.
                TournamentScores.TryAdd(me.Id, 0);
                return new JObject { ["board_players"] = Board(TournamentScores) };
            case "/tournament/get_board": return new JObject { ["board_players"] = Board(TournamentScores) };
            case "/tournament/score": return AddToTournament(me, (int)body["score"]!);
            // A batch counts as one addition: scores of 10 and 20 add 30, and 30 is reported back.
            case "/tournament/scores": return AddToTournament(me, body["player_scores"]!.Sum(static s => (int)s["score"]!));
            case "/tournament/result/claim":
                // Add returns false for an id already present, which makes the second claim fail
                // with 409.
                if (!Claims.Add(me.Id)) throw new Refusal(409, 8, "Claimed before");
                return new JObject();
            default: throw new Refusal(404, 4, "No such address: " + path);
        }
    }

    /// <summary>
    /// A fixed time keeps replies the same on every run. The tournament's dates are set around it,
    /// and only TournamentState decides whether it is running.
    /// </summary>
    public static long Now => 2_000_000_000;

    private JObject Tournament() =>
        new() { ["id"] = 7, ["schedule_id"] = 3, ["start_date"] = Now - 100, ["end_date"] = Now + 1000, ["state"] = TournamentState };

    /// <summary>
    /// The player must have joined first: += reads the existing entry and throws when there is
    /// none. Outside state 1 the score is refused before anything changes.
    /// </summary>
    private JObject AddToTournament(PlayerState me, int score)
    {
        if (TournamentState != 1) throw new Refusal(409, 4003, "It is over");
        TournamentScores[me.Id] += score;
        return new JObject { ["added_score"] = score };
    }

    private TeamState Team(JObject body) => _teams.GetValueOrDefault((string?)body["team_id"] ?? "") ?? throw new Refusal(404, 5, "No such team");

    /// <summary>
    /// Overwrites a pending 0 with 1 and sets both sides of the membership. With by given, someone
    /// else accepted the player, who is then told on their own channel too; without it, social_id
    /// is null and only the team hears of it.
    /// </summary>
    private void Join(TeamState team, PlayerState player, PlayerState? by = null)
    {
        team.Roles[player] = 1;
        player.Team = team;
        var notice = new JObject { ["social_id"] = by?.Id, ["target_social_id"] = player.Id, ["target_player_name"] = player.Name };
        Announce(team.Channel, by ?? player, "join_accept", notice);
        // The notice already belongs to the first message, so Json.NET copies it when it is added
        // to the second, and the two do not share content.
        if (by is not null) Announce("player_" + player.Id, by, "join_accept", notice);
    }

    private static JObject Row(PlayerState player, int score) => new() { ["social_id"] = player.Id, ["player_name"] = player.Name, ["score"] = score };
    private JArray Board(Dictionary<string, int> scores) => new(scores.OrderByDescending(static s => s.Value).Select(s => Row(Find(s.Key), s.Value)));
}
