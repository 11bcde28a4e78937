namespace Korvane.Game.Heroes;

/// <summary>One group of enemies. The next one comes when most of it has fallen.</summary>
public sealed record HeroWave(params (HeroFoe Foe, int Count)[] Foes);

/// <summary>One battle of the conquest.</summary>
/// <param name="Strength">What the enemies' health and damage are multiplied with.</param>
/// <param name="Keys">For the hero chest.</param>
/// <param name="Shards">Of himself, for each hero who fought: so everybody gets on, whatever the chests hold.</param>
public sealed record HeroStage(int Number, string Name, bool IsSpecial, float Strength, HeroWave[] Waves, int Keys, int Tokens, int Shards)
{
    private const float MostForDefeat = 0.5f;

    /// <summary>Enemies in all waves.</summary>
    public int Crowd => Waves.Sum(static w => w.Foes.Sum(static f => f.Count));

    /// <summary>
    /// A lost battle pays for the enemies that fell in it. Without that, who has spent everything and is still too weak could never go on.
    /// </summary>
    public int TokensForDefeat(int fallen) => (int)(Tokens * MostForDefeat * fallen / Crowd);

    /// <summary>Who leaves at once has learned nothing.</summary>
    public int ShardsForDefeat(int fallen) => fallen == 0 ? 0 : 2 * fallen < Crowd ? 1 : HeroStageTable.ShardsOf(Number);
}
