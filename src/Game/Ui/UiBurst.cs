/*
 * Play sends out a ring of sparks, and Update ages them until the age has passed life. Both set
 * the pictures through Place, which works out each position anew from the age instead of adding up
 * steps. Pictures are made when first needed and used again by later bursts.
 */
namespace Korvane.Game.Ui;

/// <summary>Small pictures burst out of a node and fall, in real time. Nothing is shown until it plays.</summary>
public class UiBurst : Component
{
    private const float Gravity = 1900f;

    private readonly record struct Spark(Picture Picture, Vector2 Speed, float Turn, float Life);

    public string[] sprites = ["star"];
    public int count = 12;

    /// <summary>Canvas units a second.</summary>
    public float speed = 900f;
    public float size = 60f;

    /// <summary>Seconds.</summary>
    public float life = 0.7f;

    private Spark[] _sparks = [];
    /// <summary>
    /// The largest float means at rest: Update returns at once until Play sets the age to 0.
    /// </summary>
    private float _age = float.MaxValue;

    public void Play()
    {
        if (_sparks.Length == 0) _sparks = new Spark[count];
        for (var i = 0; i < count; i++)
        {
            var picture = _sparks[i].Picture ?? Get<UiNode>()!.Icon(sprites[i % sprites.Length], size, "Spark");
            // A slice of the circle for each spark, with chance only inside it: of 12 sparks,
            // number 3 gets 90 to 120 degrees.
            var way = Geometry.ToRadians * (360f * (i + Rand.Value) / count);
            _sparks[i] = new Spark(picture, new Vector2(MathF.Cos(way), MathF.Sin(way) + 0.5f) * (speed * Rand.Range(0.5f, 1f)), Rand.Range(-400f, 400f),
                life * Rand.Range(0.7f, 1f));
            picture.Visible = true;
            picture.Transform.SetAsLastSibling();
        }
        _age = 0f;
        Place();
    }

    protected override void OnDisable()
    {
        _age = float.MaxValue;
        foreach (var spark in _sparks) spark.Picture.Visible = false;
    }

    protected override void Update()
    {
        if (_age > life) return;
        _age += Time.RealDelta;
        Place();
    }

    private void Place()
    {
        foreach (var spark in _sparks)
        {
            var left = 1f - _age / spark.Life;
            spark.Picture.Visible = left > 0f;
            if (left <= 0f) continue;
            var offset = spark.Speed * _age - new Vector2(0f, Gravity * 0.5f * _age * _age);
            spark.Picture.Motion = new UiMotion(offset, new Vector2(0.5f + 0.5f * left), spark.Turn * _age, Math.Min(1f, left * 3f));
        }
    }
}
