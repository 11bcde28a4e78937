namespace Korvane.Game.Skills;

/// <summary>The card that falls into the ring, in the colour of its rarity.</summary>
public static class SkillCardTemplate
{
    private static readonly uint[] Colours = [0xB9C3F2, 0x5BE04B, 0x2A6BE8, 0x8A3DF0, 0xFF9A1A];

    public static SkillCardPrize Create(Vector3 at) => Scene.Build(() =>
    {
        var card = new SceneObject("Skill card");
        card.Transform.Position = at;
        card.Transform.LocalScale = new Vector3(2.2f);
        // Heavy enough that the throw ends where it began when the card is called.
        card.Add(new Body { Mass = 83f, Radius = 0.3f });
        var faces = new SceneObject[Colours.Length];
        var glows = new ParticleSystem[Colours.Length];
        for (var i = 0; i < Colours.Length; i++)
        {
            faces[i] = new SceneObject("Face", card.Transform);
            faces[i].Add(new Model { Mesh = MeshNames.Card, Tint = Colours[i] });
            glows[i] = new SceneObject("Glow", card.Transform).Add(new ParticleSystem
            {
                PlaysOnEnable = true,
                Spec = new ParticleSpec
                {
                    Rate = 22f, Loops = true, Life = (0.3f, 0.6f), Speed = (0.2f, 0.8f), Size = (0.15f, 0.35f), Radius = 0.3f,
                    Start = Colours[i], End = Colour.Hex(Colours[i], 0f), Most = 20,
                },
            });
        }
        return card.Add(new SkillCardPrize { panelWRarity = faces, particleWRarity = glows });
    });
}
