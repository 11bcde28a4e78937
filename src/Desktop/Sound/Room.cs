namespace Korvane.Desktop.Sound;

/// <summary>The hall around the ring: late echoes, different at the left and the right, that make a dry sound stand somewhere.</summary>
internal sealed class Room
{
    private const float Damping = 0.35f;

    /// <summary>What lies below some 350 Hz is not answered: it would hum on after each blow.</summary>
    private const float RumbleShare = 0.05f;
    private static readonly int[] CombLengths = [1427, 1557, 1687, 1811], AllPassLengths = [556, 341];

    private sealed class Side(int spread)
    {
        private readonly float[][] _combs = [.. CombLengths.Select(l => new float[l + spread])];
        private readonly float[][] _allPasses = [.. AllPassLengths.Select(l => new float[l + spread])];
        private readonly int[] _at = new int[6];
        private readonly float[] _soft = new float[4];

        public float Next(float input, float length)
        {
            var sum = 0f;
            for (var i = 0; i < _combs.Length; i++)
            {
                ref var cell = ref _combs[i][_at[i]];
                sum += cell;
                _soft[i] = cell * (1f - Damping) + _soft[i] * Damping;
                cell = input + _soft[i] * length;
                if (++_at[i] == _combs[i].Length) _at[i] = 0;
            }
            for (var i = 0; i < _allPasses.Length; i++)
            {
                ref var cell = ref _allPasses[i][_at[4 + i]];
                var late = cell;
                cell = sum + late * 0.5f;
                sum = late - sum;
                if (++_at[4 + i] == _allPasses[i].Length) _at[4 + i] = 0;
            }
            return sum;
        }
    }

    private readonly Side _left = new(0), _right = new(23);
    private float _rumble;

    /// <summary>Adds the hall's answer to <paramref name="sent"/> (left and right in turn).</summary>
    public void AddTo(Span<float> output, ReadOnlySpan<float> sent, float length)
    {
        for (var i = 0; i < output.Length; i += 2)
        {
            var input = (sent[i] + sent[i + 1]) * 0.08f;
            _rumble += RumbleShare * (input - _rumble);
            input -= _rumble;
            var side = (sent[i] - sent[i + 1]) * 0.04f;
            output[i] += _left.Next(input + side, length);
            output[i + 1] += _right.Next(input - side, length);
        }
    }
}
