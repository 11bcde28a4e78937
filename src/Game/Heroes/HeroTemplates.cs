namespace Korvane.Game.Heroes;

/// <summary>A hero's figure with its clips, and where his shots leave.</summary>
public readonly record struct HeroModel(SceneObject Object, Figure Figure, Animator Animator, Transform Muzzle);

/// <summary>Builds the figures of the heroes, for the battle and for the pages that show them.</summary>
public static class HeroTemplates
{
    public static HeroModel Build(Transform parent, string heroId)
    {
        var mesh = HeroTable.MeshOf(heroId);
        var rig = Rigs.Of(mesh);
        var model = new SceneObject("Model", parent);
        var figure = model.Add(new Figure { Mesh = mesh, Skeleton = rig.Skeleton });
        var animator = model.Add(new Animator { Figure = figure, Motions = HeroMotions.Of(mesh) });
        return new HeroModel(model, figure, animator, model.Part("Muzzle", new Vector3(0f, rig.Skeleton.Shoulder.Y - 0.1f, 0.55f)).Transform);
    }
}
