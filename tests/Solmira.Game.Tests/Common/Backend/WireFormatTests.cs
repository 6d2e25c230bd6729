/*
 * Compares what the SDK sends and reads with JSON written out here by hand. Sends runs one
 * operation against a local server and checks the verb, the raw target and the body; Reads wraps a
 * fragment in the data envelope and parses it as an answer. The expected texts use single quotes
 * and bare names, which the Newtonsoft parser accepts. Arguments mostly differ from one another,
 * so that two swapped ones would show.
 */
using Corvane.Models;
using Corvane.Models.DTO;
using Corvane.Models.Entities;
using Corvane.Models.Enums;
using Corvane.Models.Requests;
using Corvane.Models.Requests.RegattaGroups;
using Corvane.SDK;
using Corvane.SDK.Internal;
using Newtonsoft.Json.Linq;

namespace Solmira.Game.Tests.Common.Backend;

/// <summary>
/// The wire, spelt out by hand: game and server share their records, so they would agree on any slip.
/// </summary>
public sealed class WireFormatTests : BackendTest
{
    /// <summary>
    /// The UTC kind matters: it is what puts the Z at the end of the expected dates.
    /// </summary>
    private static readonly DateTime s_noon = new(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Started at the first use and then shared by all the Sends calls of a test; xunit makes a new
    /// instance of the class for each test.
    /// </summary>
    private WireServer Server => field ??= Serve();

    [Fact]
    public void PlayersAndSaves()
    {
        Sends(
            "PUT /players/loginplayer",
            "{m_language:'English',m_deviceModel:'PC'}",
            () => CorvaneSDK.Player.LoginPlayer(null, null, new Player { Language = "English" }, "PC")
        );
        // The default date has no kind and is written without a Z, unlike the creation date above
        // it in the body.
        Sends(
            "PUT /players/updateplayer",
            "{m_creationDate:'2026-06-01T12:00:00Z',m_lastSaveGame:'0001-01-01T00:00:00',m_lastEventId:null,m_language:'English',"
                + "m_isLocalPersistenceOutdated:true,m_deviceCacheInvalid:false,m_isFTUE:false}",
            () => CorvaneSDK.Player.UpdatePlayer(s_noon, default, null, "English", true, false, null, null)
        );
        // The flag travels twice, as True in the query and as true in the body. The saved value is
        // a string that holds JSON, not an object.
        Sends(
            "PUT /sync?forceSave=True",
            "{Player:null,Persistence:[{Key:'k',Value:'{}',Deleted:false}],Attributes:[],ForceSave:true}",
            () => CorvaneSDK.SyncController.Save(null, [new("k", "{}")], [], null, null, true)
        );
        // The slash, question mark, equals sign and ampersand are escaped, so the odd id stays one
        // path segment and cannot change the target.
        Sends(
            "GET /playerpersistence/..%2Fp%3Fx%3D1%26y",
            "{}",
            () => CorvaneSDK.PlayerPersistence.LoadAllPlayerPersistence("../p?x=1&y", null, null)
        );
        // Here the flag is written in lower case, unlike forceSave above, and the body's spelling
        // IsPlayerAtttr is part of the format.
        Sends(
            "DELETE /attributes/a?player=false",
            "{IsPlayerAtttr:false,AttrName:'a'}",
            () => CorvaneSDK.AttributesController.DeleteAttribute("a", null, null)
        );
        // Amount must be 1.0: the comparison treats a whole number and a fraction as different
        // kinds of token, so 1 would fail.
        Sends(
            "POST /attributes/likes_amount/increment/p",
            "{PlayerId:'p',AttributeName:'likes_amount',Amount:1.0,CreateIfNotExist:true}",
            () => CorvaneSDK.AttributesController.IncrementOtherPlayerAttribute("p", default, 1, true, null, null)
        );
        // Only the address is built, nothing is sent. Filters are numbered by position, ">"
        // becomes %3E, and the values 1 and 2 do not appear in the query.
        Assert.Equal(
            "attributes/n?filters[0].field=a&filters[0].comparisonOperator=%3E&filters[1].field=b&filters[1].comparisonOperator=eq",
            new GetByAttributeName.Request("n", [new("a", ">", 1), new("b", "eq", 2)]).GetEndPoint().OriginalString
        );
    }

    [Fact]
    public void Guilds()
    {
        // The blank filter is left out of the query but kept in the body.
        Sends(
            "GET /guilds/search?levelFilter=0&capacityFilter=30&skip=0&take=50",
            "{Filter:' ',LevelFilter:0,CapacityFilter:30,Skip:0,Take:50}",
            () => CorvaneSDK.GuildsController.ListGuildsHub(null, null, " ", 0, 30, 0, 50)
        );
        // A name that looks like a placeholder must be sent as plain text and not be filled in
        // with the guild's id.
        Sends(
            "PUT /guilds/g/name?name=A%20%26%20%23%7BguildId%7D",
            "{GuildId:'g',Name:'A & #{guildId}'}",
            () => CorvaneSDK.GuildsController.UpdateGuildName(null, null, "g", "A & #{guildId}")
        );
        // The call takes the description before the visual identification, and the policy is sent
        // as a number.
        Sends(
            "POST /guilds",
            "{Guild:{Id:null,Name:'n',VisualIdentification:'v',Description:'d',MinLevel:3,AccessPolicy:1,LeaderId:'p'}}",
            () => CorvaneSDK.GuildsController.CreateGuild(null, null, "n", "d", "v", "p", 3, GuildAccessPolicy.PRIVATE)
        );
        Sends(
            "PUT /guilds/g/transfer/p",
            "{GuildId:'g',PlayerId:'p'}",
            () => CorvaneSDK.GuildsController.TransferGuild("g", "p", null, null)
        );

        // The first answer has names in lower case and the second in capitals, and both must be
        // read.
        var member = Reads<GetPlayersWithAttributesAndGuild.Response>(
            "{players:[{playerId:'p',guild:{id:'g',description:'d'}}]}"
        );
        Assert.Equal(("g", "d"), (member.Players[0].Guild!.Id, member.Players[0].Guild!.Description));
        Assert.Equal("g", Reads<PlayerIsMemberTo.Response>("{Guild:{Id:'g'},GuildSize:2}").Guild!.Id);
    }

    [Fact]
    public void Regattas()
    {
        Sends(
            "GET /regattagroups/7/group/a",
            "{RegattaId:7,GroupId:'a'}",
            () => CorvaneSDK.RegattaGroupController.GetGroupByGroupId(7, "a", null, null)
        );
        Sends(
            "DELETE /regattaguilds/7/g/p/tasks",
            "{PlayerId:'p',RegattaId:7,GuildId:'g'}",
            () => CorvaneSDK.RegattaGuildController.DiscardTask(7, "g", "p", null, null)
        );
        // The call takes the task before the player. In the new task, 90, 5, 10 and 3 become the
        // duration, goal, score and game data id.
        Sends(
            "POST /regattaguilds/7/g/tasks/t",
            "{PlayerId:'p',TaskGuid:'t',RegattaId:7,GuildId:'g',RegattaTasksInfo:{Info:{fish:2}},"
                + "NewTask:{Duration:90.0,AvaliableDate:'2026-06-01T12:00:00Z',GoalAmount:5,Score:10,GameDataTaskId:3}}",
            () =>
                CorvaneSDK.RegattaGuildController.PlayerStartTask(
                    7,
                    "g",
                    "t",
                    "p",
                    new(s_noon, 90, 5, 10, 3),
                    new(new() { ["fish"] = 2 }),
                    null,
                    null
                )
        );

        var group = Reads<JoinRegatta.Response>(
            "{RegattaGroup:{GroupId:'a',MinLevel:10,MaxLevel:15,LevelBounds:[1,2]}}"
        ).RegattaGroup;
        // The bounds come from MinLevel and MaxLevel; the 1 and 2 sent as LevelBounds are not
        // used.
        Assert.Equal([10, 15], group.LevelBounds);
        var tasks = Reads<GetAllRegattaTasks.Response>(
            "{Tasks:[{PlayerId:null,Duration:90},{StartDate:'2026-06-01T14:00:00+02:00',Duration:90}]}"
        ).Tasks;
        // A null or missing player id is read as an empty string. Without a start date the expiry
        // stays at its default; 14:00 at +02:00 is noon UTC, and 90 minutes later is 13:30.
        Assert.Equal(
            [("", default), ("", s_noon.AddMinutes(90))],
            tasks.Select(task => (task.PlayerId, task.ExpirationDate))
        );
        Assert.Equal(2, Reads<RegattaTasksInfo>("{Info:{fish:2}}").Info!["fish"]);

        var run = new Regatta
        {
            Id = 7,
            EndDateLastRegatta = s_noon,
            RegattaDefinition = new()
            {
                Id = 1,
                Duration = 4320,
                Cooldown = 1440,
            },
        };
        var regatta = Reads<RegattaDTO>(Wire.Write(new RegattaDTO(run.ToRegattaItem())));
        // Both durations are minutes and turn into moments: 4320 is 3 days after the last
        // regatta's end, and the cooldown of 1440 adds one more day. The id is that of the run, 7,
        // not the definition's 1.
        Assert.Equal((7, s_noon.AddDays(3), s_noon.AddDays(4)), (regatta.Id, regatta.Duration, regatta.Cooldown));
    }

    [Fact]
    public void Events()
    {
        // With no date given, the parameter stays in the query with nothing after it.
        Sends(
            "GET /player/events?until=",
            "{m_until:null}",
            () => CorvaneSDK.EventController.GetPlayerEvents(null, null)
        );
        Sends(
            "PUT /eventplayers/12/players",
            "{EventId:12}",
            () => CorvaneSDK.EventPlayerController.JoinEventAndLeaderboards(12, null, null)
        );
        // Leaving uses the same path as joining but names the id m_eventId in the body, not
        // EventId.
        Sends(
            "DELETE /eventplayers/12/players",
            "{m_eventId:12}",
            () => CorvaneSDK.EventPlayerController.LeaveEvent(12, null, null)
        );

        var @event = Reads<GetStaticRange.Response>(
            "{m_events:[{StartDate:'2026-06-01T12:00:00',Duration:48,LeaderboardDefinitionsArray:[{AttributeNames:['a','b']},{}]}]}"
        ).Events[0];
        // A start without a zone is taken as UTC, and the duration of 48 counts hours, which gives
        // two days.
        Assert.Equal((s_noon.AddDays(2), DateTimeKind.Utc), (@event.EndDate, @event.EndDate.Kind));
        // A board without attribute names gets a list of one empty name, not an empty list.
        Assert.Equal(
            [
                ["a", "b"],
                [""],
            ],
            @event.LeaderboardDefinitionsArray!.Select(board => board.AttributeNames)
        );
        var score = Reads<Score>("{DeviceId:'d',PlayerId:'p',Attributes:{shells:2.5}}");
        // DeviceId holds the player's id: "p" from PlayerId wins over the "d" that was sent under
        // its own name.
        Assert.Equal(("p", 2.5), (score.DeviceId, score.Attributes["shells"]));
    }

    [Fact]
    public void Mail()
    {
        // Whole messages are passed in, but their ids are all that is sent.
        Sends(
            "POST /messages/collect",
            "{m_messagesId:['a','b']}",
            () =>
                CorvaneSDK.MessagesController.CollectPlayerMessages(
                    [new() { Id = "a" }, new() { Id = "b" }],
                    null,
                    null
                )
        );
        // An empty title is allowed here. Gifts are sent with names such as Type, yet the answer
        // below has them as m_type.
        Sends(
            "PUT /messages",
            "{PlayerId:'p',Title:'',Message:'m',Expiration:48,AutomaticDisplay:false,ExternalLink:null,ImageUrl:null,"
                + "AvailableDate:'2026-06-01T12:00:00Z',Gifts:[{Type:1,GiftableId:'9',Amount:2}]}",
            () =>
                CorvaneSDK.MessagesController.CreatePlayerMessage(
                    "p",
                    "",
                    "m",
                    48,
                    false,
                    null,
                    null,
                    [new(1, "9", 2)],
                    s_noon,
                    null,
                    null
                )
        );

        var message = Reads<GetActivePlayerMessages.Response>(
            "{m_messages:[{CreationDate:'2026-06-01T10:00:00Z',AvailableDate:'2026-06-01T12:00:00Z',Expiration:'1.00:00:00',"
                + "Gifts:[{m_type:1,m_giftableId:'9',m_amount:2}]}]}"
        ).Messages[0];
        // RealExpiration counts from the creation: two hours until the message becomes available
        // at 12:00, plus its one day, make 26 hours. The DTO made from it must agree.
        Assert.Equal((TimeSpan.FromHours(26), new Gift(1, "9", 2)), (message.RealExpiration, message.Gifts![0]));
        Assert.Equal(TimeSpan.FromHours(26), new MessageDTO(message).RealExpiration);
        // As a plain number the expiration counts hours, so 48 is two days.
        Assert.Equal(TimeSpan.FromDays(2), Message.FromDTO("id", new MessageDTO { Expiration = 48 }).Expiration);
    }

    [Fact]
    public void Purchases()
    {
        // Every text differs from the others, so a value in the wrong field is noticed. The amount
        // needs its fraction, as it does for attributes, and the type is a number.
        Sends(
            "POST /purchases",
            "{m_amount:1.0,m_payload:'r',m_itemId:'i',m_sku:'s',m_value:0.99,m_orderId:'o',m_platform:'p',m_currency:'EUR',m_type:1}",
            () =>
                CorvaneSDK.PurchasesController.Save(
                    1,
                    "r",
                    "i",
                    "s",
                    0.99,
                    "o",
                    "p",
                    "EUR",
                    PurchaseType.NON_CONSUMABLE,
                    null,
                    null
                )
        );
        Assert.Equal("s", Reads<SavePurchase.Response>("{m_purchase:{sku:'s'}}").Purchase.SKU);

        var incomplete = new SavePurchase.Request(0, "r", "i", "", 1, "o", "p", "", default);
        // Assert.Throws accepts the exact type only, so this must be an ArgumentException itself,
        // whatever name its message starts with.
        Assert.Equal(
            "ArgumentNullException. SKU is null or empty",
            Assert.Throws<ArgumentException>(incomplete.Validation).Message
        );
    }

    [Fact]
    public void Operators()
    {
        // The request is sent directly through CorvaneHttp, without a controller in between.
        Sends(
            "GET /roles/5",
            "{RoleId:5}",
            () => CorvaneHttp.DoRequest<GetRole.Request, GetRole.Response>(new(5), null, null)
        );
        // A role that arrives without permissions has an empty list, not null.
        Assert.Empty(Reads<GetRole.Response>("{Role:{Id:5}}").Role.Permissions);

        var role = new Role { RolePermissions = [new() { Permission = new(1, CorvanePermissions.EXPORT_DATA) }] };
        var user = new User
        {
            Password = "secret",
            PasswordHash = [1],
            Role = role,
        };
        // The one word also covers PasswordHash, so neither the password nor its hash may be
        // written.
        Assert.DoesNotContain("Password", Wire.Write(user));
        // The response takes the permission out of its RolePermission wrapper and gives the enum's
        // name as text.
        Assert.Equal("EXPORT_DATA", user.ToResponseItem().Role!.Permissions[0].Name);
    }

    /// <summary>
    /// The doubled braces are literal, so "{a:1}" becomes "{data:{a:1}}".
    /// </summary>
    private static T Reads<T>(string data) => Wire.ReadEnvelope<T>($"{{data:{data}}}")!;

    private void Sends(string line, string body, Action operation)
    {
        // Requests of earlier calls must go, or Single would count them too.
        Server.Requests.Clear();
        operation();
        // The server notes a request only after reading its body to the end, so one that is seen
        // here is complete. The answer is not waited for.
        RunUntil(() => !Server.Requests.IsEmpty);

        var seen = Assert.Single(Server.Requests);
        Assert.Equal(line, seen.Line);
        // Property order does not matter in this comparison, but the case of names does. The real
        // body is shown if it fails.
        Assert.True(JToken.DeepEquals(Wire.Read<JToken>(body), Wire.Read<JToken>(seen.Body)), seen.Body);
    }
}
