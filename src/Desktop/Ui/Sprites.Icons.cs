/*
 * Registers most of the plain icons by name and holds the tones and helpers they are made with.
 * Every Icon overload ends in the one that takes a paint callback, which stores one SpriteArt in
 * All under each of the names. Simple icons go through Put, which turns a glyph into a path and
 * paints it in a tone; the coins, gems and a few others are laid out by hand. Icons runs the
 * groups in turn, and Controls also brings in Hand. Coordinates are for a square of 128 with y
 * growing downwards, and later calls cover earlier ones.
 */
using SkiaSharp;
using static Korvane.Desktop.Ui.Painter;
using Kind = Material.Icons.MaterialIconKind;

namespace Korvane.Desktop.Ui;

/// <summary>Icons: 128 units square. One entry may serve several names.</summary>
public static partial class Sprites
{
    /// <summary>
    /// The two colours of a figure, written as 0xRRGGBB and handed to Figure in this order.
    /// </summary>
    private readonly record struct Tone(uint Top, uint Bottom);

    private static readonly Tone Paper = new(0xFFFFFF, 0xDCD4FF), Gold = new(0xFFF27A, 0xFFB300), Flame = new(0xFFF07A, 0xFF6A1A),
        Frost = new(0xFFFFFF, 0xA8F0FF),
        Bolt = new(0xFFFFC0, 0xFFD21E), Red = new(0xFF8A9B, 0xF0264B), Green = new(0xB4F58C, 0x2FB04B),
        Blue = new(0x9BE8FF, 0x2F8BF5), Violet = new(0xE7A6FF, 0x8A3DF0),
        Pink = new(0xFFB0E0, 0xE0409B), Skin = new(0xFFD6A8, 0xF08A4B), Steel = new(0xFFFFFF, 0x9DB2E8),
        Wood = new(0xFFD46B, 0xD9701F), Quiet = new(0xD9CCFF, 0x9B8AD9),
        Teal = new(0xB0FFE8, 0x1FB8A8), Ember = new(0xFFB38A, 0xE0442A), Night = new(0x8E6BE8, 0x45209B);

    /// <summary>
    /// Names are separated by single spaces and share one SpriteArt. A name registered again
    /// replaces the earlier entry, so a name should appear in one call only. Two spaces in a row
    /// would register an empty name.
    /// </summary>
    private static void Icon(string names, Action<SKCanvas> paint)
    {
        var art = new SpriteArt(new Vector2(128f), 12f, 0f, (c, _) => paint(c));
        foreach (var name in names.Split(' ')) All[name] = art;
    }

    private static void Icon(string names, Kind kind, Tone tone) => Icon(names, c => Put(c, kind, tone));

    /// <summary>With a smaller one over its lower right corner.</summary>
    private static void Icon(string names, Kind kind, Tone tone, Kind badge, Tone badgeTone) => Icon(names, c =>
    {
        // Slightly smaller and moved up and left, to make room for the badge. The badge is painted
        // second and so lies on top.
        Put(c, kind, tone, 0.9f, -2f, -4f);
        Put(c, badge, badgeTone, 0.54f, 66f, 64f);
    });

    /// <summary>
    /// The offsets move the scaled glyph within the square. To centre it they are about 128 * (1 -
    /// scale) / 2: a scale of 0.5 needs 32, as for the star on the ticket, and 0.76 needs about 15,
    /// as in Zone.
    /// </summary>
    private static void Put(SKCanvas c, Kind kind, Tone tone, float scale = 1f, float x = 0f, float y = 0f, float turn = 0f)
    {
        using var path = Glyph(kind, scale, x, y, turn);
        Figure(c, path, tone.Top, tone.Bottom);
    }

    /// <summary>
    /// Each group adds its own names to All, and none reads what another has added, so the groups
    /// shown here depend on their order only where two use the same name.
    /// </summary>
    private static void Icons()
    {
        Icon("unknown", Kind.Help, Paper);
        Controls();
        Features();
        Rings();
        Dungeons();
        Money();
        Stats();
        Skills();
        Rewards();
    }

    private static void Controls()
    {
        Icon("pause", Kind.Pause, Paper);
        Icon("picture", Kind.Image, Paper);
        Icon("play", Kind.Play, Paper);
        Icon("settings", Kind.Cog, Paper);
        Icon("close", Kind.CloseThick, Paper);
        // Two names for one picture: one for going back and one for the mere direction. The next
        // line does the same for the right.
        Icon("back left", Kind.ArrowLeftThick, Paper);
        Icon("right next", Kind.ArrowRightThick, Paper);
        Icon("up", Kind.ChevronUp, Paper);
        Icon("down", Kind.ChevronDown, Paper);
        Icon("arrow-up upgrade", Kind.ArrowUpThick, Green);
        Icon("arrow-down", Kind.ArrowDownThick, Red);
        Icon("check", Kind.CheckBold, Green);
        Icon("plus", Kind.PlusThick, Paper);
        Icon("minus", Kind.MinusThick, Paper);
        Icon("info", Kind.InformationVariant, Paper);
        Icon("refresh reroll skillRerolling freeRerolling", Kind.Refresh, Paper);
        Icon("lock", Kind.Lock, Quiet);
        Icon("sad", Kind.EmoticonSad, Gold);
        Icon("dizzy", Kind.EmoticonDead, Gold);
        Icon("cry", Kind.EmoticonSad, Gold, Kind.Water, Blue);
        Icon("unlock", Kind.LockOpen, Gold);
        Icon("ad", Kind.MovieOpenPlay, Paper);
        Icon("noAds", Kind.MovieOpenOff, Paper);
        Icon("timer", Kind.TimerSand, Paper);
        Icon("sound", Kind.VolumeHigh, Paper);
        Icon("sound-off", Kind.VolumeOff, Quiet);
        Icon("music", Kind.Music, Paper);
        Icon("music-off", Kind.MusicOff, Quiet);
        Icon("vibration", Kind.Vibrate, Paper);
        Icon("vibration-off", Kind.VibrateOff, Quiet);
        Hand();
        Icon("search", Kind.Magnify, Paper);
        Icon("bell", Kind.Bell, Gold);
        Icon("star", Kind.Star, Gold);
        // The same glyph as the star above at the same size, only dark, so a won star covers an
        // empty one exactly.
        Icon("star-off", Kind.Star, new Tone(0x3A2A78, 0x2A1B63));
        Icon("knob", c =>
        {
            // The disc lies lower than the ball and spans 6 to 130 against 10 to 118. That leaves
            // a dark edge of 4 above and 12 below, which makes the knob look raised.
            Disc(c, 64f, 68f, 62f, Outline);
            Ball(c, 64f, 64f, 54f, 0xFFFFFF, 0xC9BBFF, 0f);
            Ball(c, 64f, 64f, 30f, 0x7FD0FF, 0x2A6BE8, 0f);
        });
    }

    /// <summary>
    /// Names of screens and of rewards or tasks that share a picture stand together. The strings
    /// are keys, odd spelling and capitals included, so a change here must be matched wherever they
    /// are looked up.
    /// </summary>
    private static void Features()
    {
        Icon("pets pet", Kind.Paw, Skin);
        Icon("talents talent", Kind.ArmFlex, new Tone(0xFFD9B8, 0xF29A6B));
        Icon("fight punch", Kind.BoxingGlove, Red);
        Icon("inventory items", Kind.BagPersonal, Blue);
        Icon("ring", Kind.Ring, Gold);
        Icon("dungeon dungeons", Kind.Castle, Quiet);
        Icon("giant boss", Kind.Skull, new Tone(0xFFFFFF, 0xC9F0D0));
        Icon("shop", Kind.Store, new Tone(0xFF9BB0, 0xF0355F));
        Icon("daily gift chainOffer", Kind.Gift, Pink);
        Icon("piggy piggyBank", Kind.PiggyBank, new Tone(0xFFC2D6, 0xFF7AA8));
        // The glyph of the piggy bank again, in gold and with a flash, so the full one differs
        // from the one above in more than colour.
        Icon("piggy-full", Kind.PiggyBank, Gold, Kind.Flash, Bolt);
        Icon("cards album collectibles", Kind.CardsPlaying, new Tone(0xB0FFD0, 0x2FC47B));
        Icon("quest quests questUnlock", Kind.ClipboardCheck, Wood);
        Icon("eventPass", Kind.TicketConfirmation, Violet);
        Icon("trophy rank reachRank", Kind.Trophy, Gold);
        Icon("crown", Kind.Crown, Gold);
        Icon("forge hammer", Kind.Anvil, Steel);
        Icon("ember", Kind.FireCircle, Ember);
        Icon("coach", Kind.Whistle, Gold);
        Icon("scroll", Kind.ScriptText, Wood);
        Icon("heroes hero", Kind.ShieldSword, Blue);
        Icon("room buildPiecesHouse", Kind.Sofa, Teal);
        Icon("map", Kind.MapSearch, Green);
        Icon("flag", Kind.FlagCheckered, Paper);
        Icon("wave", Kind.AccountGroup, Quiet);
        Icon("speedUp speed", Kind.FastForward, Gold);
        Icon("calendar", Kind.CalendarStar, Red);
        Icon("car", Kind.Car, Red);
        Icon("zombie", Kind.EmoticonDead, Green);
        Icon("PellyTalentMileStonesType", Kind.Medal, Gold);
    }

    private static void Money()
    {
        Icon("Energy", Kind.LightningBolt, Gold);
        Icon("Coins coin gold collectCoin goldGainFromEnemies prospector", Coin);
        // The gems of this shape differ only in their five colours, given in the order table,
        // left, right, lower left, lower right.
        Icon("Gem gatherGem TalentGem", c => Gem(c, 0xC9FFFF, 0x6BF0FA, 0x43D6F2, 0x2BC8F0, 0x1FB8E8));
        Icon("Diamond", Kind.DiamondStone, new Tone(0xFFFFFF, 0x9BB8FF));
        Icon("Cubes", c => Cube(c, 0xA6F3FF, 0x3FBDF5, 0x1E7FDB));
        Icon("RedGem InventoryGem", c => Hexagon(c, 0xFFC2CC, 0xFF6B80, 0xF0264B, 0xB5123A));
        Icon("PetGem", c =>
        {
            Hexagon(c, 0xDCFFC2, 0x8CF06B, 0x3BC44B, 0x1C8F4A);
            // The same scale and place as the badge of a two-glyph icon, here over a gem that is
            // drawn by hand.
            Put(c, Kind.Paw, Skin, 0.54f, 66f, 64f);
        });
        Icon("ShopGem", c => Gem(c, 0xFFE3FF, 0xF5A6FF, 0xDD6BFF, 0xB53DF5, 0x9024D9));
        Icon("RingCurrency RingGem", c =>
        {
            // A dark disc, 4 lower than the ball and 7 larger, gives an edge of 3 above and 11
            // below. EventPassCurrency uses the same numbers, so both tokens have the same size
            // and weight.
            Disc(c, 64f, 67f, 64f, Outline);
            Ball(c, 64f, 63f, 57f, 0xD0C2FF, 0x7A5CF0);
            Put(c, Kind.Ring, Gold, 0.68f, 20f, 16f);
        });
        Icon("CollectibleCurrency", c => Gem(c, 0xE9FFD6, 0xB0F58C, 0x6BE07A, 0x3BC45A, 0x1F9E4A));
        Icon("CollectiblePiece", Kind.Puzzle, new Tone(0xFFC98A, 0xF0702A));
        Icon("EventPassCurrency EventCurrency", c =>
        {
            Disc(c, 64f, 67f, 64f, Outline);
            Ball(c, 64f, 63f, 57f, 0xFFB0E0, 0xD92A8A);
            Put(c, Kind.Star, Gold, 0.66f, 21f, 18f);
        });
        Icon("HeroExpToken", Kind.Shield, Blue, Kind.Star, Gold);
    }

    /// <summary>
    /// Many names of talents, tasks and stats lead to few pictures. The main glyph gives the
    /// subject, such as a heart or an arm, and the badge gives what happens to it, such as a plus
    /// for a gain.
    /// </summary>
    private static void Stats()
    {
        Icon("damage attack extraDamageComboMeters", Kind.BoxingGlove, Red, Kind.ArrowUpThick, Paper);
        Icon("range punchRange increasePunchRange", Kind.ArrowLeftRightBold, Blue);
        Icon("rate punchRate punchRateIncreaseComboMeterx5s", Kind.Speedometer, Gold);
        Icon("critchance critChanceIncrease", Kind.Bullseye, Red);
        Icon("critDamage critDamageIncrease dealCriticalDamage eachExtraArmIncreaseCritDamage", c =>
        {
            // Eight points between the radii 64 and 36. The glove at 0.56 sits near the middle and
            // leaves the points free.
            using var burst = Star(64f, 64f, 64f, 36f, 8, 0.2f);
            Figure(c, burst, 0xFFD84A, 0xFF6A1A);
            Put(c, Kind.BoxingGlove, Red, 0.56f, 26f, 28f);
        });
        Icon("maxhp hp heart receivedDamageReduceBelowHP decatingHealthInsteadofDying", Kind.Heart, Red);
        Icon("hpRecovery selfTreatment regainHpInFight levelUpsRestore", Kind.Heart, Red, Kind.PlusThick, Green);
        Icon("lifesteal wildSurvival", Kind.Water, new Tone(0xFF8A9B, 0xC4122F));
        Icon("knockback knockbackIncrase", Kind.WeatherWindy, Frost);
        Icon("shield defence receivedDamageReducer shieldIncrease", Kind.Shield, Blue);
        Icon("expGain gainLevelinFight", Kind.ChevronTripleUp, Green);
        Icon("skillDamage skillDamageBonus", Kind.MagicStaff, Violet);
        Icon("income", Kind.Sack, Gold);
        Icon("coolDown", Kind.ClockFast, Blue);
        Icon("skillCount", Kind.Layers, Violet);
        Icon("reachComboMultiplier comboHunter comboMetersDrainRate comboMeterDrainSlower", Kind.CloseThick, Gold);
        Icon("defeatEnemies instantKillNonElitEnemies", Kind.SkullCrossbones, Paper);
        Icon("defeatBoss damageBossBonus", Kind.Skull, new Tone(0xFFFFFF, 0xC9F0D0), Kind.Crown, Gold);
        Icon("extraArm growArminFight eachExtraArmIncreasePunchDamage", Kind.ArmFlex, Skin, Kind.PlusThick, Green);
        Icon("mergeArms", Kind.ArmFlex, Skin, Kind.Flash, Bolt);
        Icon("eachExtraArmIncreaseDefence", Kind.ArmFlex, Skin, Kind.Shield, Blue);
        Icon("eachExtraArmIncreaseSkillDamages", Kind.ArmFlex, Skin, Kind.MagicStaff, Violet);
        Icon("reflectReceivedDamageToAttacker", Kind.Shield, Blue, Kind.ArrowULeftTopBold, Paper);
        Icon("gainDefenceAfterKillingEnemies gainShieldComboReachedx3 massiveShieldHealDrop", Kind.Shield, Blue, Kind.PlusThick, Green);
        Icon("damageIncreaseBelowHP", Kind.HeartBroken, Red);
        Icon("reviveWithHpAfterDeath", Kind.HeartPulse, Pink);
        Icon("punchCountDecreasedSkillActivation", Kind.MagicStaff, Violet, Kind.ClockFast, Paper);
        Icon("skillSlot", Kind.MagicStaff, Violet, Kind.PlusThick, Green);
        Icon("adventurer", Kind.CompassRose, Gold);
        Icon("curiousNature", Kind.Magnify, Paper);
        Icon("mergeItems", Kind.SetMerge, Violet);
        Icon("levelUpItems", Kind.BagPersonal, Blue, Kind.ArrowUpThick, Green);
    }

    /// <summary>
    /// The numbered skills have three names each, and these do not follow a strict pattern:
    /// "SkillType_skill8" and "SkillType_skill13" lack the ending and "SkillType_skill11_Bouncing"
    /// has a shorter one. They are therefore written out and cannot be built from the first name.
    /// </summary>
    private static void Skills()
    {
        Icon("fire inflictburn punchEnemyBurnStatus burnDamageBonus", Kind.Fire, Flame);
        Icon("ice inflictFreeze punchEnemyFreezeStatus freezeDamageBonus", Kind.Snowflake, Frost);
        Icon("lightning inflictLightning punchEnemyLightningStatus lightningDamageBonus lightningSkillsDamageBonus", Kind.Flash, Bolt);

        Icon("skill1_PunchMeteor SkillType_skill1_PunchMeteor skill_1", Meteor);
        Icon("skill2_RocketPunch SkillType_skill2_RocketPunch skill_2", Kind.RocketLaunch, new Tone(0xFFFFFF, 0xFF7A80));
        // The smaller rocket comes first, so the red one partly covers it and seems nearer.
        Icon("skill3_MissilePunches SkillType_skill3_MissilePunches skill_3", c =>
        {
            Put(c, Kind.Rocket, Steel, 0.62f, -4f, 30f, 40f);
            Put(c, Kind.Rocket, Red, 0.74f, 38f, 8f, 40f);
        });
        Icon("skill4_GranadePunch SkillType_skill4_GranadePunch skill_4", Kind.Bomb, Green);
        Icon("skill5_DeathbombPunch SkillType_skill5_DeathbombPunch skill_5", Kind.Bomb, Night, Kind.Skull, Paper);
        Icon("skill6_VoidPunch SkillType_skill6_VoidPunch skill_6", Void);
        Icon("skill7_KnifeVolley SkillType_skill7_KnifeVolley skill_7", c =>
        {
            // The three knives lie on the diagonal, with their middles near (36, 36), (92, 92) and
            // (64, 64). The largest is the middle one and comes last, so it lies over the other
            // two.
            Put(c, Kind.KnifeMilitary, Steel, 0.66f, -6f, -6f);
            Put(c, Kind.KnifeMilitary, Steel, 0.66f, 50f, 50f);
            Put(c, Kind.KnifeMilitary, Steel, 0.78f, 14f, 14f);
        });
        Icon("skill8_FirePunch SkillType_skill8 skill_8", Kind.BoxingGlove, Flame, Kind.Fire, Flame);
        Icon("skill9_IcePunch SkillType_skill9_IcePunch skill_9", Kind.BoxingGlove, Blue, Kind.Snowflake, Frost);
        Icon("skill10_LightningPunch SkillType_skill10_LightningPunch skill_10", Kind.BoxingGlove, Violet, Kind.Flash, Bolt);
        Icon("skill11_BouncingPunch SkillType_skill11_Bouncing skill_11", Kind.BoxingGlove, Green, Kind.ArrowURightBottomBold, Paper);
        Icon("skill12_GunPunch SkillType_skill12_GunPunch skill_12", Kind.Pistol, Steel);
        Icon("skill13_RicochetPunch SkillType_skill13 skill_13", Kind.BoxingGlove, Pink, Kind.ArrowDecision, Paper);
        // The first tone is for the sign and the second for the ground below it, so a pale sign
        // such as the snowflake still stands out.
        Zone("skill14_FireZone SkillType_skill14_FireZone skill_14", Kind.Fire, Flame, new Tone(0xFF9A4A, 0xD9301F));
        Zone("skill15_IceZone SkillType_skill15_IceZone skill_15", Kind.Snowflake, Frost, new Tone(0x6BD6FF, 0x1E78EA));
        Zone("skill16_LightningZone SkillType_skill16_LightningZone skill_16", Kind.Flash, Bolt, new Tone(0xC98AFF, 0x7A35E0));

        // From here on, the glyph names the element and the badge the effect: sand for duration,
        // an arrow for more damage, layers for stacking.
        Icon("burnDuration burnDurationBonus", Kind.Fire, Flame, Kind.TimerSand, Paper);
        Icon("lightningDuration lightningDurationBonus lightningStunDurationFirstTime", Kind.Flash, Bolt, Kind.TimerSand, Paper);
        Icon("freezeDuration freezeDurationBonus", Kind.Snowflake, Frost, Kind.TimerSand, Paper);
        Icon("burnExpoPunch", Kind.Starburst, Red, Kind.Fire, Flame);
        Icon("iceShard", Kind.Rhombus, Frost, Kind.Snowflake, Blue);
        Icon("electrocutedJump", Kind.Flash, Bolt, Kind.ArrowDecision, Paper);
        Icon("lightningAllDamage", Kind.Flash, Bolt, Kind.ArrowUpThick, Green);
        Icon("burnAllDamage", Kind.Fire, Flame, Kind.ArrowUpThick, Green);
        Icon("freezeAllDamage", Kind.Snowflake, Frost, Kind.ArrowUpThick, Green);
        Icon("lightningCanBurn", Kind.Flash, Bolt, Kind.Fire, Flame);
        Icon("freezeCanBurn", Kind.Snowflake, Frost, Kind.Fire, Flame);
        Icon("lightning5EnemyIncCritChance", Kind.Flash, Bolt, Kind.Bullseye, Red);
        Icon("burn10EnemyIncHpRecovery", Kind.Fire, Flame, Kind.Heart, Red);
        Icon("freeze10EnemyIncRate", Kind.Snowflake, Frost, Kind.Speedometer, Gold);
        Icon("freezingEnemiesRestoreHP", Kind.Snowflake, Frost, Kind.Heart, Red);
        Icon("burnCanstack burnStackLimitIncrease", Kind.Fire, Flame, Kind.Layers, Paper);
    }

    private static void Rewards()
    {
        Icon("chest unlockChest", Kind.TreasureChest, Wood);
        // Looks the same as the plain chest but is an entry of its own, so either can be changed
        // without the other.
        Icon("chest-wood", Kind.TreasureChest, Wood);
        Icon("chest-gem", Kind.TreasureChest, Blue, Kind.DiamondStone, Frost);
        Icon("chest-skull", Kind.TreasureChest, Violet, Kind.Skull, Paper);
        Icon("chest-collectible", Kind.TreasureChest, Teal, Kind.Puzzle, new Tone(0xFFC98A, 0xF0702A));
        Icon("chest-heroChest", Kind.TreasureChest, Red, Kind.Crown, Gold);
        Icon("key key-wood ChestKey ChestKeyCommon commonChest", Kind.Key, Gold);
        // The keys for the skull, collectible and hero chests have the tones of their chests:
        // violet, teal and red. A new tone for one should be given to the other as well.
        Icon("key-skull ChestKeyEpic", Kind.Key, Violet);
        Icon("key-collectible CollectibleChestKey ChestKeyCollectible", Kind.Key, Teal);
        Icon("key-heroChest", Kind.Key, Red);
        Icon("Gloves", Kind.BoxingGlove, Red);
        Icon("Short", Shorts);
        Icon("Helmet", Kind.RacingHelmet, Blue);
        Icon("Shoes", Kind.ShoeSneaker, Gold);
    }

    /// <summary>
    /// A sign standing on a lit patch of ground. The dark oval is larger and 2 lower than the
    /// coloured one, which leaves an edge of 5 above, 9 below and 8 at the sides. The sign comes
    /// last, as its lower end overlaps the ground.
    /// </summary>
    private static void Zone(string names, Kind kind, Tone tone, Tone ground) => Icon(names, c =>
    {
        using var dark = Plain(Outline);
        c.DrawOval(64f, 96f, 68f, 32f, dark);
        using var rim = Gradient(56f, ground.Top, ground.Bottom, 68f);
        c.DrawOval(64f, 94f, 60f, 25f, rim);
        using var deep = new SKPaint { IsAntialias = true, Color = Colour(0xFFFFFF, 0.35f), Style = SKPaintStyle.Stroke, StrokeWidth = 5f };
        c.DrawOval(64f, 94f, 42f, 16f, deep);
        Put(c, kind, tone, 0.76f, 15f, -4f);
    });

    private static void Meteor(SKCanvas c)
    {
        // The tail is painted first, and the rock then covers its lower left end.
        using var tail = Poly(118, 4, 96, 60, 112, 52, 84, 104, 30, 108, 14, 60, 64, 26, 58, 42);
        Figure(c, tail, 0xFFE25A, 0xFF6A1A);
        Disc(c, 46f, 83f, 39f, Outline);
        Ball(c, 46f, 80f, 33f, 0xC98A6B, 0x7A3B35, 0f);
        // The craters lie wholly inside the ball: the one farthest out reaches about 24 from its
        // centre, while the radius is 33. None of them touches the dark edge.
        foreach (var (x, y, r) in ((float, float, float)[])[(36, 70, 8), (58, 82, 10), (38, 96, 6)]) Disc(c, x, y, r, 0x5A2A30);
    }

    /// <summary>A dark hole with two arms of light.</summary>
    private static void Void(SKCanvas c)
    {
        Disc(c, 64f, 67f, 64f, Outline);
        Ball(c, 64f, 63f, 57f, 0xC98AFF, 0x6A2BE0, 0f);
        Disc(c, 64f, 63f, 41f, 0x3B1490);
        using var arm = Stroke(0xF0CFFF, 9f);
        // Three arcs of 62 degrees, starting at 0, 120 and 240, with gaps of 58 between them.
        // Their radius of 40 puts them on the edge of the dark disc, whose radius is 41, so they
        // seem to circle the hole.
        for (var i = 0; i < 3; i++)
        {
            using var path = new SKPath();
            path.AddArc(new SKRect(24f, 23f, 104f, 103f), i * 120f, 62f);
            c.DrawPath(path, arm);
        }
        Disc(c, 64f, 63f, 22f, Outline);
    }

    private static void Shorts(SKCanvas c)
    {
        using var path = Poly(20, 22, 108, 22, 120, 104, 74, 108, 64, 66, 54, 108, 8, 104);
        Figure(c, path, 0xFFE25A, 0xFFA61A);
        // Shares its upper corners with the trousers, and its lower ones, at 18 and 110, follow
        // their slanting sides. If the trousers change shape, the belt must change with them.
        using var belt = Poly(20, 22, 108, 22, 110, 38, 18, 38);
        Figure(c, belt, 0xFF7A80, 0xE81F43, 0f);
    }

    private static void Coin(SKCanvas c)
    {
        Disc(c, 64f, 66f, 66f, Outline);
        Ball(c, 64f, 64f, 58f, 0xFFE25A, 0xFF9A1A);
        Disc(c, 64f, 64f, 44f, 0xE87F0A);
        // The inner face is 3 lower than the darker disc beneath. That disc shows 5 at the top and
        // nothing at the bottom, which makes the face look sunken. The star has the same centre,
        // 67.
        Ball(c, 64f, 67f, 42f, 0xFFC928, 0xFFB41E, 0f);
        using var p = Swollen(0xFFF6B8, 7f);
        using var star = Star(64f, 67f, 25f, 12f, 5);
        c.DrawPath(star, p);
    }

    /// <summary>
    /// Takes the corners as x and y in turn. It has to be called before the facets, with the
    /// corners of the whole shape: they cover its inside, and what the thick line paints beyond
    /// them stays as the outline.
    /// </summary>
    private static void Rim(SKCanvas c, params float[] xy)
    {
        using var rim = Poly(xy);
        using var line = Swollen(Outline, 16f);
        c.DrawPath(rim, line);
    }

    /// <summary>
    /// One flat colour without a gradient; the shading of a gem comes from facets of different
    /// colours side by side. Neighbours must use the same corner coordinates, or the ground shows
    /// between them.
    /// </summary>
    private static void Facet(SKCanvas c, uint colour, params float[] xy)
    {
        using var facet = Poly(xy);
        using var p = Plain(colour);
        c.DrawPath(facet, p);
    }

    /// <summary>Colours from the light top to the dark edge.</summary>
    private static void Gem(SKCanvas c, uint table, uint left, uint right, uint lowLeft, uint lowRight)
    {
        Rim(c, 30, 16, 98, 16, 124, 50, 64, 118, 4, 50);
        // Fills the whole gem first. The facets below leave the triangle (84, 50), (124, 50), (64,
        // 118) free, and this is where the colour remains as the lower right facet. It also lies
        // under all joints, so no outline shines through.
        Facet(c, lowRight, 30, 16, 98, 16, 124, 50, 64, 118, 4, 50);
        Facet(c, table, 30, 16, 98, 16, 84, 50, 44, 50);
        Facet(c, left, 30, 16, 44, 50, 4, 50);
        Facet(c, right, 98, 16, 124, 50, 84, 50);
        Facet(c, right, 44, 50, 84, 50, 64, 118);
        Facet(c, lowLeft, 4, 50, 44, 50, 64, 118);
    }

    private static void Hexagon(SKCanvas c, uint light, uint high, uint low, uint dark)
    {
        Rim(c, 64, 6, 114, 35, 114, 91, 64, 120, 14, 91, 14, 35);
        // The ground for the whole shape again. The right and the lower left side have no facet of
        // their own and keep this colour.
        Facet(c, low, 64, 6, 114, 35, 114, 91, 64, 120, 14, 91, 14, 35);
        Facet(c, light, 64, 6, 64, 34, 39, 48, 14, 35);
        Facet(c, high, 64, 6, 114, 35, 89, 48, 64, 34);
        Facet(c, dark, 64, 120, 114, 91, 89, 77, 64, 92);
        Facet(c, high, 14, 35, 39, 48, 39, 77, 14, 91);
        // The flat face in the middle is filled with the light colour, then its lower right half
        // is covered with the next one. The border between them runs from (39, 77) to (89, 48) as
        // a gleam across the stone.
        Facet(c, light, 64, 34, 89, 48, 89, 77, 64, 92, 39, 77, 39, 48);
        Facet(c, high, 89, 48, 89, 77, 64, 92, 39, 77);
    }

    private static void Cube(SKCanvas c, uint top, uint left, uint right)
    {
        Rim(c, 64, 10, 112, 36, 112, 90, 64, 118, 16, 90, 16, 36);
        // The three faces meet at (64, 62) and together fill the outline, so no ground is needed
        // here. Moving that point means changing it in all three.
        Facet(c, top, 64, 10, 112, 36, 64, 62, 16, 36);
        Facet(c, left, 16, 36, 64, 62, 64, 118, 16, 90);
        Facet(c, right, 112, 36, 64, 62, 64, 118, 112, 90);
        // A white gleam, well inside the top face and nearer its far corner.
        Facet(c, 0xFFFFFF, 64, 16, 84, 27, 64, 38, 44, 27);
    }
}
