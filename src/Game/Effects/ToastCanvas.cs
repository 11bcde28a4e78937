/*
 * Builds the toast canvas with one set per colour and hands back the ToastMessages on which
 * LoadToast is called. Each set holds a template, which runs only when GetReadyToast finds no pill
 * to use again. The pill's Animator plays Pop over ToastWriter.Life, the same span after which the
 * writer hides the pill, so both must keep sharing that constant.
 */
namespace Korvane.Game.Effects;

/// <summary>Toasts lie over everything and let every tap through. The newest comes on top of those that still show.</summary>
public static class ToastCanvas
{
    private const int Order = 1000;

    private static readonly Motions Pop = new(_ => null, new UiClip("pop", ToastWriter.Life, static t =>
    {
        var seconds = t * ToastWriter.Life;
        var comes = AsyncEffector.OutBack.Evaluate(seconds / 0.28f);
        // Stays at 1 until the last 0.14 s: at 2.43 s it is 0.07 / 0.14 = 0.5, so the size is
        // multiplied by 0.9.
        var goes = Math.Clamp((ToastWriter.Life - seconds) / 0.14f, 0f, 1f);
        return UiMotion.Sized((0.6f + 0.4f * comes) * (0.8f + 0.2f * goes), Math.Min(1f, seconds / 0.1f) * goes);
    }) { HoldsEnd = true });

    /// <summary>
    /// toastType.none gets no set, so LoadToast shows nothing for it.
    /// </summary>
    public static ToastMessages Build() => Scene.Build(() =>
    {
        var canvas = Kit.Screen("Toasts", Order);
        canvas.BranchTakesPointer = false;
        // Only a starting place, since LoadToast sets the anchor anew for each toast.
        var stack = canvas.Group("Stack", 1240f, 0f).Shaped(static n => n.Anchor = PlaceOf(isLow: false)).Column(18f);
        return stack.Object.Add(new ToastMessages
        {
            alltoast =
            [
                Colour(toastType.gray, Kit.Soft), Colour(toastType.green, Kit.Green), Colour(toastType.red, Kit.Red),
                Colour(toastType.yellow, Kit.Gold), Colour(toastType.orange, 0xFFA64D),
            ],
        });
    });

    /// <summary>Above the fighter and his bar, in the menu as in a fight.</summary>
    internal static Vector2 PlaceOf(bool isLow) => new(0.5f, isLow ? 0.13f : UiSystem.IsWide ? 0.845f : 0.73f);

    private static ToastMessages.ToastSet Colour(toastType type, uint colour) => new()
    {
        typeToast = type,
        toastTemplate = owner => Scene.Build(() =>
        {
            var pill = owner.Object.Get<UiNode>()!.Block("pill", 0f, 112f, "Toast " + type);
            pill.Object.Add(new LayoutGroup { Padding = new Vector4(60f, 0f, 60f, 6f), FitsContent = true });
            var text = pill.Text("", TextSize.Body, colour);
            text.FitsNode = true;
            return pill.Object.Add(new ToastWriter
            {
                textToast = text,
                animToast = pill.Object.Add(new Animator { Motions = Pop }),
            });
        }),
    };
}
