/*
 * Runs one slot of the skill bar as a small state machine. Fill puts a skill in and starts its
 * first wait, Tick counts down to Ready, StartCast holds the slot in Casting, and StartCooldown
 * begins the next round. Tick has to be called regularly with the seconds passed, or nothing
 * moves. The shade for a cast's active time runs beside the states and does not change them.
 */
using System.Globalization;

namespace Korvane.Game.Skills;

/// <summary>One slot of the skill bar: empty, cooling down, ready, or waiting for its cast to end.</summary>
public class SkillUIBehaviour
{
    /// <summary>In a dungeon a new skill makes one wait a little before its first cast.</summary>
    private const float FirstWaitInDungeon = 2.5f;

    /// <summary>
    /// Changed only through Enter, which also resets the pictures that belong to a state.
    /// </summary>
    private enum State { Empty, CoolingDown, Ready, Casting }

    public required Animator animSkill;
    public required Picture background, icon, fillIcon, reverseFillIcon;
    public required UiNode lockObje, outline, levelObje;
    public required Label textLevel, cdText, unlockText;
    public ParticleSystem? unlockedParticle;
    public SkillType typeSkill;

    /// <summary>Seconds of a whole cooldown.</summary>
    public float durationIngame;

    private State _state;
    private float _left, _activeLeft, _activeTime;
    /// <summary>
    /// The number now on the label, so the text is written once a second and not at each tick. 0
    /// means that none is shown.
    /// </summary>
    private int _shownSeconds;

    public bool isSelected => _state != State.Empty;
    public bool IsReady => _state == State.Ready;
    /// <summary>
    /// Asks the state first, because _left keeps an old value after the cooldown.
    /// </summary>
    public float TimeLeft => _state == State.CoolingDown ? _left : 0f;

    internal void Tick(float seconds)
    {
        if (_activeLeft > 0f)
        {
            _activeLeft -= seconds;
            // Cannot divide by zero: ShowActiveTime sets both values together, and this runs only
            // while the first is above 0.
            reverseFillIcon.Fill = Math.Max(0f, _activeLeft / _activeTime);
        }
        if (_state == State.CoolingDown) CoolDown(_left - seconds);
    }

    /// <summary>
    /// The one way to set the time left. At 0 or less the slot becomes Ready at once, so a skill
    /// without a cooldown never shows one.
    /// </summary>
    private void CoolDown(float left)
    {
        _left = left;
        if (left <= 0f)
        {
            Enter(State.Ready);
            return;
        }
        // Only on a change of state, since Enter wipes the fill and the text. It must come before
        // they are written.
        if (_state != State.CoolingDown) Enter(State.CoolingDown);
        fillIcon.Fill = durationIngame > 0f ? left / durationIngame : 0f;
        // Rounds up, so 2.5 seconds read as 3 and the last second as 1, never 0.
        var whole = (int)MathF.Ceiling(left);
        if (whole == _shownSeconds) return;
        _shownSeconds = whole;
        cdText.Text = whole.ToString(CultureInfo.CurrentCulture);
    }

    private void Enter(State state)
    {
        _state = state;
        animSkill.SetBool("breath", state == State.Ready);
        outline.Visible = state == State.Ready;
        fillIcon.Fill = 0f;
        cdText.Text = "";
        _shownSeconds = 0;
    }

    internal void StartCast() => Enter(State.Casting);
    internal void StartCooldown() => CoolDown(durationIngame);

    internal void ShowActiveTime(float seconds)
    {
        _activeLeft = _activeTime = seconds;
        reverseFillIcon.Fill = seconds > 0f ? 1f : 0f;
    }

    /// <summary>
    /// Serves a new skill and an upgrade alike. Ready and Casting have no case below, so an upgrade
    /// does not disturb them.
    /// </summary>
    internal void Fill(StatDB.Skill skill, bool waitsFirst)
    {
        // Read before it is overwritten; the share of the cooldown still left is worked out from
        // it.
        var before = durationIngame;
        durationIngame = SkillNumbers.GetDisplayCooldown(skill.GetCurrentCoolDown());
        typeSkill = skill.typeSkill;
        lockObje.Visible = false;
        icon.Sprite = skill.iconMiniSkill;
        background.Sprite = "slot-" + skill.typeEffect;
        textLevel.Text = "LVL-" + skill.level.ToString(CultureInfo.CurrentCulture);
        levelObje.Visible = true;
        switch (_state)
        {
            case State.Empty:
                animSkill.SetTrigger(AnimatorHashHolder.PopHash);
                CoolDown(waitsFirst ? FirstWaitInDungeon : 0f);
                break;
            case State.CoolingDown:
                // Keeps the share and not the seconds: 5 of 10 left becomes 4 when the new
                // cooldown is 8.
                CoolDown(before > 0f ? Math.Clamp(_left / before, 0f, 1f) * durationIngame : 0f);
                break;
        }
    }

    internal void RefreshLock(int id)
    {
        // Ids count from 0, so with two slots unlocked, 0 and 1 are open and 2 is locked.
        var isLocked = id >= SaveLoadManager.GetUnlockedSkillSlotCountForChapter(SaveLoadManager.GetChapter() + 1);
        var chapter = SaveLoadManager.GetSkillSlotUnlockChapter(id);
        (unlockText.Text, unlockText.Brief) = ($"Unlock at\nStage-{chapter}", $"Stage-{chapter}");
        lockObje.Visible = isLocked;
    }

    internal void ShowLocked(string text)
    {
        lockObje.Visible = true;
        unlockText.Text = text;
    }

    internal void Unlock()
    {
        unlockedParticle?.Play();
        animSkill.SetTrigger(AnimatorHashHolder.PopHash);
        lockObje.Visible = false;
    }

    /// <summary>
    /// Leaves the lock as it is. The type falls back to the enum's default, so ask isSelected, not
    /// typeSkill, whether the slot is in use.
    /// </summary>
    internal void Clear()
    {
        Enter(State.Empty);
        _left = durationIngame = _activeLeft = 0f;
        typeSkill = default;
        icon.Sprite = "";
        background.Sprite = "slot";
        levelObje.Visible = false;
        reverseFillIcon.Fill = 0f;
    }
}
