namespace Korvane.Game.Meta;

/// <summary>The punching bag of the menu.</summary>
public class TrainingBag : Component
{
    public Animator? animator;
    public ParticleSystem? particle;

    public void BagTakeDamage()
    {
        animator?.SetTrigger(AnimatorHashHolder.PopHash);
        particle?.Play();
    }
}
