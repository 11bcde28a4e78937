/*
 * Moves the sliders of the pause canvas and reads the effect back from Graphics. Each test then
 * saves and calls Open with anew, which resets the loop, drops the prefs held in memory and boots
 * again, so that the second reading has to come from the store.
 */
namespace Korvane.Tests;

/// <summary>The two sliders that decide how the game is drawn.</summary>
public sealed class DisplaySettingTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    private static Slider Open(string name, bool anew = false)
    {
        if (anew)
        {
            Loop.Reset();
            PlatformPrefs.Forget();
        }
        Game.GameBoot.Start();
        Loop.Run(0.2f);
        return Scene.FindObject("PauseCanvas")!.FindChild(name)!.Get<Slider>()!;
    }

    [Theory]
    [InlineData(0f, 30)]
    [InlineData(0.25f, 30)]
    [InlineData(0.3f, 45)]
    [InlineData(0.74f, 45)]
    [InlineData(0.75f, 60)]
    public void The_frame_rate_snaps_and_is_kept(float dragged, int rate)
    {
        var slider = Open("FrameRate");
        Assert.Equal(60, Graphics.TargetFrameRate);
        slider.Value = dragged;
        // The slider jumps to the step it stands for, 45 frames giving 15 / 30 = 0.5. The ties at
        // 0.25 and 0.75 go to the outer steps.
        Assert.Equal((rate, (rate - 30) / 30f), (Graphics.TargetFrameRate, slider.Value));
        SavePrefs.Save();
        // A wrong rate on purpose, so that only a restart that applies the saved one can pass.
        Graphics.TargetFrameRate = 1;
        Open("FrameRate", anew: true);
        Assert.Equal(rate, Graphics.TargetFrameRate);
    }

    [Fact]
    public void The_quality_is_kept_and_a_strange_one_is_the_best()
    {
        var slider = Open("Quality");
        Assert.Equal(1f, Graphics.RenderScale);
        slider.Value = 10f;
        Assert.Equal(0.6f, Graphics.RenderScale, 0.001f);
        SavePrefs.Save();
        Open("Quality", anew: true);
        Assert.Equal(0.6f, Graphics.RenderScale, 0.001f);
        SavePrefs.SetInt("ResolutionQualityStep", 35);
        SavePrefs.Save();
        Open("Quality", anew: true);
        Assert.Equal(1f, Graphics.RenderScale);
    }
}
