namespace Glyphora.Client.Features.Pets;

/// <summary>
/// Decides how a pet moves as time passes. Every pet has its own clock and its own random numbers, so that no two of
/// them move in step.
/// </summary>
public sealed class PetLife(Breed breed, int seed)
{
    public const float MealSeconds = 1.7f, CheerSeconds = 1.9f;

    const float BlendSeconds = 0.3f, BreathSeconds = 2.4f, SighSeconds = 5.5f, BlinkSeconds = 0.2f;

    /// <summary>How many seconds ears and tail move later than the head.</summary>
    const float Lag = 0.1f;

    readonly Random whim = new(seed);
    float now = seed * 1.37f % 60;
    float blinkAt = float.MinValue, habitAt = float.MinValue, cheerAt = float.MinValue, mealAt = float.MinValue;

    public bool IsHungry { get; set; }

    /// <summary>How hungry the pet looks, from 0 to 1. This follows <see cref="IsHungry"/> within a moment.</summary>
    public float Hunger { get; set; }

    /// <summary>Whether the pet is eating or cheering.</summary>
    public bool IsExcited => now < Math.Max(cheerAt + CheerSeconds, mealAt + MealSeconds);

    public PetPose Pose
    {
        get
        {
            var pose = default(PetPose);
            var joy = Swell(now - cheerAt, CheerSeconds);
            var meal = Swell(now - mealAt, MealSeconds);
            Breathe(ref pose);
            var habit = Swell(now - habitAt, breed.HabitSeconds) * (1 - Math.Max(Hunger, Math.Max(joy, meal)));
            if (habit > 0)
                breed.Habit(ref pose, now - habitAt, habit);
            Sigh(ref pose, Hunger);
            Munch(ref pose, meal);
            Jump(ref pose, joy);
            return pose;
        }
    }

    public void Cheer() => cheerAt = now;

    public void Eat() => mealAt = now;

    public void Pass(float seconds)
    {
        now += seconds;
        Hunger = Math.Clamp(Hunger + (IsHungry ? seconds : -seconds) / BlendSeconds, 0, 1);
        if (now > blinkAt + BlinkSeconds)
            blinkAt = now + Between(3, 6);
        if (now > habitAt + breed.HabitSeconds)
            habitAt = now + (habitAt == float.MinValue ? Between(1.5f, 8) : Between(5.5f, 9));
    }

    void Breathe(ref PetPose pose)
    {
        const float tiltSeconds = 6.1f, wagSeconds = 2.1f;
        pose.Stretch = 0.01f * Wave(BreathSeconds);
        pose.Nod = -3 * Wave(BreathSeconds, Lag);
        pose.Tilt = 4 * Wave(tiltSeconds);
        pose.Gaze.X = 5 * Wave(tiltSeconds, -Lag);
        pose.EarSway = 20 * (Wave(tiltSeconds, Lag) - Wave(tiltSeconds));
        pose.EarBend = 3 * Wave(BreathSeconds, Lag);
        pose.Tail = 4 * Wave(wagSeconds) * (1 - Hunger * 0.7f);
        pose.TailBend = 8 * Wave(wagSeconds, Lag) * (1 - Hunger * 0.7f);
        pose.Blink = Arc(now - blinkAt, BlinkSeconds);
    }

    void Sigh(ref PetPose pose, float hunger)
    {
        var time = now % SighSeconds;
        var drawn = Arc(time, 1.6f) * hunger;
        var let = Arc(time - 1.2f, 2.2f) * hunger;
        pose.Hunger(breed, hunger);
        pose.Stretch += 0.025f * drawn - 0.025f * let;
        pose.Nod += 9 * let - 8 * drawn;
        pose.EarBend += 8 * let;
    }

    void Munch(ref PetPose pose, float meal)
    {
        const float biteSeconds = 0.3f;
        pose.Nod += (118 + 12 * Wave(biteSeconds)) * meal;
        pose.Gaze.Y += 20 * meal;
        pose.Stretch -= 0.04f * meal;
        pose.Bliss = Math.Max(pose.Bliss, meal);
        pose.Laugh = Math.Max(pose.Laugh, meal * Math.Max(0, Wave(biteSeconds)));
        pose.EarBend += 7 * Wave(biteSeconds, Lag) * meal;
        Wag(ref pose, meal);
    }

    /// <summary>Lets the pet crouch, and then hop twice.</summary>
    void Jump(ref PetPose pose, float joy)
    {
        var time = now - cheerAt;
        pose.Rejoice(joy);
        pose.Hop = Height(time);
        pose.Stretch += 0.07f * Height(time + 0.06f) / 100 * Math.Min(pose.Hop / 20, 1) -
            0.14f * Arc(time, 0.2f) - 0.11f * Arc(time - 0.58f, 0.16f) - 0.08f * Arc(time - 1.06f, 0.22f);
        var trail = (Height(time) - Height(time - Lag)) * 0.16f;
        pose.Ears += trail;
        pose.EarBend += trail;
        Wag(ref pose, joy);

        static float Height(float time) => 110 * Arc(time - 0.18f, 0.42f) + 75 * Arc(time - 0.72f, 0.36f);
    }

    void Wag(ref PetPose pose, float strength)
    {
        const float seconds = 0.34f;
        pose.Tail += 9 * Wave(seconds) * strength;
        pose.TailBend += 14 * Wave(seconds, Lag / 2) * strength;
    }

    float Wave(float seconds, float late = 0) => MathF.Sin((now - late) / seconds * MathF.Tau);

    float Between(float least, float most) => float.Lerp(least, most, whim.NextSingle());

    /// <summary>Goes from 0 to 1 and back in the given time. It is 0 before and after.</summary>
    static float Arc(float time, float seconds) =>
        time > 0 && time < seconds ? MathF.Sin(time / seconds * MathF.PI) : 0;

    /// <summary>Rises to 1, stays there, and is back at 0 after the given time.</summary>
    static float Swell(float time, float seconds)
    {
        var part = Math.Clamp(Math.Min(time, seconds - time), 0, BlendSeconds) / BlendSeconds;
        return part * part * (3 - 2 * part);
    }
}
