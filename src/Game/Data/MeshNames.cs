namespace Korvane.Game.Data;

/// <summary>Every mesh that the window can draw; give one to a model. Sizes are world units, +z is forward, +y up.</summary>
public static class MeshNames
{
    /// <summary>Figures: a <c>Figure</c> with the skeleton of the same entry in <see cref="Rigs"/>.</summary>
    public const string
        Fighter = "fighter", BasicEnemy = "enemy-basic", BasicEnemyBroad = "enemy-basic-broad", BasicEnemySlim = "enemy-basic-slim",
        SailorEnemy = "enemy-sailor", StrawHatEnemy = "enemy-straw-hat", LeafEnemy = "enemy-leaf", HoodedEnemy = "enemy-hooded",
        FatEnemy = "enemy-fat", FastEnemy = "enemy-fast", ExplosiveEnemy = "enemy-explosive",
        HeadbuttEnemy = "enemy-headbutt", LaserEnemy = "enemy-laser", MushroomEnemy = "enemy-mushroom",
        BufferEnemy = "enemy-buffer", GoldEnemy = "enemy-gold", KickerEnemy = "enemy-kicker",
        Boss1 = "boss-1", Boss2 = "boss-2", Boss3 = "boss-3", Boss4 = "boss-4", Boss5 = "boss-5",
        Giant = "giant", Zombie = "zombie", LongArmEnemy = "enemy-long-arm",
        PetFox = "pet-fox", PetOwl = "pet-owl", PetDragon = "pet-dragon", PetBunny = "pet-bunny", PetTurtle = "pet-turtle", PetFrog = "pet-frog";

    /// <summary>The rubber arm: a <c>ChainModel</c> laid with <c>Lay</c>, any number of bones. Tint is the skin.</summary>
    public const string ArmTube = "arm-tube";

    /// <summary>Right and left. Wrist at the origin, knuckles towards +z, as large as a head. Tint is the leather.</summary>
    public const string Glove = "glove", GloveLeft = "glove-left";

    /// <summary>The place: each is one model at the world's origin. The crowd fills the stands by itself.</summary>
    public const string Ring = "ring", Canvas = "canvas", Floor = "floor", Stands = "stands", Crowd = "crowd";

    /// <summary>What the ring stands on in later chapters: a ship's deck, a paved court, a meadow, burnt rock.</summary>
    public const string Deck = "floor-deck", Court = "floor-court", Meadow = "floor-meadow", Embers = "floor-embers";

    /// <summary>One for each chapter's hall, three units high, standing on its origin.</summary>
    public const string Pennant = "pennant", Buoy = "buoy", Lantern = "lantern", Palm = "palm", Torch = "torch";

    /// <summary>Pickups and rewards, centred on their middle and about half a unit large.</summary>
    public const string Coin = "coin", Cube = "cube", Gem = "gem", Key = "key", Card = "card", ChestWood = "chest-wood", ChestGem = "chest-gem",
        ChestGold = "chest-gold";

    /// <summary>Things of the skills, centred, flying towards +z.</summary>
    public const string
        GloveRocket = "glove-rocket", Missile = "missile", Grenade = "grenade",
        Bomb = "bomb", Meteor = "meteor", Knife = "knife", Gun = "gun", Bullet = "bullet",
        VoidBall = "void-ball", IceShard = "ice-shard", PetShot = "pet-shot";

    /// <summary>Flat on the ground, radius 1: scale it to the radius meant. Tint is the colour, its opacity counts.</summary>
    public const string RangeRing = "range-ring", Shadow = "shadow", Zone = "zone";

    /// <summary>Flat on the ground, radius 1: a dark whirl that draws inwards when it turns to the left.</summary>
    public const string Vortex = "vortex";

    /// <summary>Flat on the ground, radius 1: what an element makes of the canvas.</summary>
    public const string BurningFloor = "floor-burning", FrozenFloor = "floor-frozen", StormFloor = "floor-storm";

    /// <summary>A unit beam from the origin to (0, 0, 1), radius 1 at scale 1: scale x and y to the thickness.</summary>
    public const string Beam = "beam";

    /// <summary>Belongs to the engine's <c>Trail</c>.</summary>
    public const string Trail = "trail";

    public const string PunchingBag = "punching-bag", Car = "car";

    /// <summary>
    /// The board of the talent tree. The road is one unit long towards +z; the tint of a plinth is its face, and each has a golden copy for
    /// what is bought.
    /// </summary>
    public const string
        TalentGround = "talent-ground", TalentRoad = "talent-road", TalentStat = "talent-stat", TalentQuest = "talent-quest", TalentSkill = "talent-skill",
        TalentStatBought = "talent-stat-bought", TalentQuestBought = "talent-quest-bought", TalentSkillBought = "talent-skill-bought";

    /// <summary>What stands on the plinths, facing -z, about two units large. The tint counts for the bouncing way only.</summary>
    public const string
        ToyHeart = "toy-heart", ToySpeed = "toy-speed", ToyReach = "toy-reach",
        ToySpring = "toy-spring", ToyChevrons = "toy-chevrons", ToyTarget = "toy-target",
        ToyBurst = "toy-burst", ToyScroll = "toy-scroll", ToyFlame = "toy-flame", ToySnow = "toy-snow", ToyBolt = "toy-bolt", ToyBounce = "toy-bounce";
}
