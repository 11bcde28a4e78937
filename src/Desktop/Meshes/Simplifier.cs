/*
 * Thins out a triangle surface by merging the two ends of an edge into one point, as long as that
 * point stays near the planes of the triangles it replaces. Reduce works on copies in passes: it
 * lists the triangles at each point, prices the edges, merges them from the cheapest up and then
 * drops the collapsed triangles. Within a pass the neighbour lists are not rebuilt, so points near
 * a merge are locked until the next one. Pack finally removes the points that no triangle uses.
 */
using System.Runtime.CompilerServices;

namespace Korvane.Desktop.Meshes;

/// <summary>A closed surface without colours.</summary>
public sealed record Net(Vector3[] Points, int[] Triangles);

/// <summary>Merges edges whose loss stays below a tolerance, the cheapest first, so that round parts keep more triangles than flat ones.</summary>
public static class Simplifier
{
    /// <summary>The planes around a point, summed so that the squared distance to all of them is one product.</summary>
    private struct Planes
    {
        /// <summary>
        /// The upper half of a symmetric four by four matrix, the sum of each plane's (n, w)
        /// multiplied with itself and weighted by area.
        /// </summary>
        private float _xx, _xy, _xz, _xw, _yy, _yz, _yw, _zz, _zw, _ww;
        public float Area;

        public Planes(Vector3 n, float w, float area)
        {
            _xx = n.X * n.X * area; _xy = n.X * n.Y * area; _xz = n.X * n.Z * area; _xw = n.X * w * area;
            _yy = n.Y * n.Y * area; _yz = n.Y * n.Z * area; _yw = n.Y * w * area;
            _zz = n.Z * n.Z * area; _zw = n.Z * w * area; _ww = w * w * area;
            Area = area;
        }

        /// <summary>
        /// Sums stay valid when added, so a merged point inherits the planes of both ends and its
        /// error is still measured against the surface first given, not against the last pass.
        /// </summary>
        public void Add(in Planes o)
        {
            _xx += o._xx; _xy += o._xy; _xz += o._xz; _xw += o._xw; _yy += o._yy; _yz += o._yz; _yw += o._yw;
            _zz += o._zz; _zw += o._zw; _ww += o._ww; Area += o.Area;
        }

        /// <summary>Mean squared distance of a point to the planes.</summary>
        public readonly float Error(Vector3 p) => MathF.Max(0f, p.X * p.X * _xx + p.Y * p.Y * _yy + p.Z * p.Z * _zz
            + 2f * (p.X * p.Y * _xy + p.X * p.Z * _xz + p.Y * p.Z * _yz + p.X * _xw + p.Y * _yw + p.Z * _zw) + _ww) / MathF.Max(Area, 1e-12f);

        /// <summary>The point with the least error, unless the planes are nearly parallel.</summary>
        public readonly bool TryBest(out Vector3 p)
        {
            // Solves for the point where the error stops changing, by cofactors; the matrix is
            // symmetric, so six of them are enough.
            float a = _yy * _zz - _yz * _yz, b = _xz * _yz - _xy * _zz, c = _xy * _yz - _xz * _yy;
            var det = _xx * a + _xy * b + _xz * c;
            p = default;
            // The determinant grows with the cube of the area, so the limit does too and the test
            // does not depend on scale. Three perpendicular planes of area 1 give 1 against 0.027
            // and pass; parallel ones give 0 and fail.
            if (MathF.Abs(det) < 1e-3f * Area * Area * Area) return false;
            float d = _xx * _zz - _xz * _xz, e = _xy * _xz - _xx * _yz, f = _xx * _yy - _xy * _xy;
            p = -new Vector3(a * _xw + b * _yw + c * _zw, b * _xw + d * _yw + e * _zw, c * _xw + e * _yw + f * _zw) / det;
            return true;
        }
    }

    /// <param name="longest">No edge grows longer than this, so that joints still bend softly.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static Net Reduce(Net net, float tolerance, float longest)
    {
        // Points and triangles are rewritten in place below, so the caller's net must be copied
        // first.
        var points = (Vector3[])net.Points.Clone();
        var triangles = (int[])net.Triangles.Clone();
        var length = triangles.Length; // what is left of them
        var planes = SumPlanes(points, triangles);
        // One more entry than there are points, so that starts[v + 1] also ends the run of the
        // last point.
        var starts = new int[points.Length + 1];
        var around = new int[triangles.Length];
        var touched = new bool[points.Length];
        var mark = new int[points.Length];
        var stamp = 0;
        var edges = new List<(int A, int B, Vector3 To)>(length / 2);
        var order = new List<long>(length / 2);
        for (var pass = 0; pass < 24; pass++)
        {
            Neighbours(triangles.AsSpan(0, length), starts, around);
            edges.Clear();
            order.Clear();
            for (var t = 0; t < length; t += 3)
                for (var i = 0; i < 3; i++)
                {
                    int a = triangles[t + i], b = triangles[t + (i + 1) % 3];
                    // On a closed surface the neighbouring triangle runs along the same edge the
                    // other way round, so just one of the two sees a below b.
                    if (a > b) continue; // each edge once, from its other triangle
                    var distance = Vector3.Distance(points[a], points[b]);
                    if (distance > longest) continue;
                    var sum = planes[a];
                    sum.Add(planes[b]);
                    var middle = (points[a] + points[b]) / 2f;
                    // Nearly parallel planes can put the best point far off along the surface;
                    // beyond one edge length from the middle, the middle is taken instead.
                    if (!sum.TryBest(out var to) || Vector3.Distance(to, middle) > distance) to = middle;
                    var cost = sum.Error(to);
                    // Error is a mean of squared distances, hence the squared tolerance.
                    if (cost > tolerance * tolerance) continue;
                    // The bits of a positive number grow with it, so one plain sort does: the cost above, the edge below.
                    order.Add((long)BitConverter.SingleToInt32Bits(cost + distance * distance * 1e-4f) << 32 | (uint)edges.Count);
                    edges.Add((a, b, to));
                }
            if (edges.Count == 0) break;
            order.Sort();

            // Sorting first and locking afterwards lets the cheapest merge in a neighbourhood win.
            // Equal costs fall back to the edge's place in the list, which keeps the result
            // repeatable.
            Array.Clear(touched);
            var merged = 0;
            foreach (var next in order)
            {
                // The cast keeps the lower 32 bits, which hold the place in edges.
                var (a, b, to) = edges[(int)next];
                if (touched[a] || touched[b] || !CanMerge(a, b, to)) continue;
                points[a] = to;
                planes[a].Add(planes[b]);
                // Locks all corners of the triangles around both ends. Their prices are stale now,
                // and the run of a lacks the triangles it takes over from b; an untouched point
                // still has a correct run.
                foreach (var v in (ReadOnlySpan<int>)[a, b])
                    for (var k = starts[v]; k < starts[v + 1]; k++)
                        for (var i = 0; i < 3; i++) touched[triangles[around[k] + i]] = true;
                // The triangles that held both ends now name a twice. They stay in place until the
                // pass is over, because around points at positions in this array.
                for (var k = starts[b]; k < starts[b + 1]; k++)
                    for (var i = 0; i < 3; i++)
                        if (triangles[around[k] + i] == b) triangles[around[k] + i] = a;
                merged++;
            }
            length = DropCollapsed(triangles.AsSpan(0, length));
            // Stops when fewer than one candidate in 200 was merged: of 1000 edges, 4 merges end
            // the work and 5 let it go on.
            if (merged * 200 < edges.Count) break;
        }
        return Pack(points, triangles[..length]);

        bool CanMerge(int a, int b, Vector3 to)
        {
            // The two ends may share just the two corners beside the edge, else the surface would fold onto itself.
            stamp += 2;
            // Taking two new numbers per call saves clearing mark: stamp means near a, stamp + 1
            // means near both and already counted.
            for (var k = starts[a]; k < starts[a + 1]; k++)
                for (var i = 0; i < 3; i++) mark[triangles[around[k] + i]] = stamp;
            var shared = 0;
            for (var k = starts[b]; k < starts[b + 1]; k++)
                for (var i = 0; i < 3; i++)
                {
                    var v = triangles[around[k] + i];
                    if (v == a || v == b || mark[v] != stamp) continue;
                    mark[v] = stamp + 1;
                    shared++;
                }
            return shared == 2 && KeepsFacing(a, b, to) && KeepsFacing(b, a, to);
        }

        bool KeepsFacing(int moved, int other, Vector3 to)
        {
            // Refuses a move that would tilt a remaining triangle by more than about 70 degrees,
            // whose cosine is 0.35, or leave it without area, as both sides are then zero.
            for (var k = starts[moved]; k < starts[moved + 1]; k++)
            {
                var t = around[k];
                int i = triangles[t] == moved ? 0 : triangles[t + 1] == moved ? 1 : 2;
                int u = triangles[t + (i + 1) % 3], v = triangles[t + (i + 2) % 3];
                // Triangles that hold both ends vanish in the merge, so their facing does not
                // matter.
                if (u == other || v == other) continue;
                var before = Vector3.Cross(points[u] - points[moved], points[v] - points[moved]);
                var after = Vector3.Cross(points[u] - to, points[v] - to);
                if (Vector3.Dot(before, after) <= 0.35f * before.Length() * after.Length()) return false;
            }
            return true;
        }
    }

    /// <summary>Of the triangles around each point.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static Planes[] SumPlanes(Vector3[] points, int[] triangles)
    {
        var planes = new Planes[points.Length];
        for (var t = 0; t < triangles.Length; t += 3)
        {
            var (a, b, c) = (points[triangles[t]], points[triangles[t + 1]], points[triangles[t + 2]]);
            var cross = Vector3.Cross(b - a, c - a);
            // The length of the cross product is twice the area. The factor cancels out in Error,
            // which divides by the same sum.
            var twice = cross.Length();
            if (twice < 1e-12f) continue;
            var n = cross / twice;
            var plane = new Planes(n, -Vector3.Dot(n, a), twice);
            for (var i = 0; i < 3; i++) planes[triangles[t + i]].Add(plane);
        }
        return planes;
    }

    /// <summary>Closes the gaps of triangles of which two corners have become one, and says how much is left.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static int DropCollapsed(Span<int> triangles)
    {
        // The write place never overtakes the read place, so no unread triangle is lost. What lies
        // behind the returned length is leftover and must not be read.
        var kept = 0;
        for (var t = 0; t < triangles.Length; t += 3)
        {
            int a = triangles[t], b = triangles[t + 1], c = triangles[t + 2];
            if (a == b || b == c || c == a) continue;
            (triangles[kept], triangles[kept + 1], triangles[kept + 2]) = (a, b, c);
            kept += 3;
        }
        return kept;
    }

    /// <summary>The triangles at each point, one run of the list after another.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Neighbours(ReadOnlySpan<int> triangles, int[] starts, int[] around)
    {
        Array.Clear(starts);
        foreach (var v in triangles) starts[v]++;
        var at = 0;
        // Counts become the end of each run; the filling below then steps each one back to its
        // start. Triangles (0, 1, 2) and (0, 2, 3) give counts 2, 1, 2, 1, 0, ends 2, 3, 5, 6, 6
        // and starts 0, 2, 3, 5, 6.
        for (var v = 0; v < starts.Length; v++) at = starts[v] += at;
        for (var t = triangles.Length - 3; t >= 0; t -= 3)
            for (var i = 0; i < 3; i++) around[--starts[triangles[t + i]]] = t;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static Net Pack(Vector3[] points, int[] triangles)
    {
        var place = new int[points.Length];
        var used = new List<Vector3>();
        for (var i = 0; i < triangles.Length; i++)
        {
            // Holds the new index plus one, so that the zeros of a fresh array mean not yet
            // placed. Points are numbered in the order in which triangles first name them.
            ref var at = ref place[triangles[i]];
            if (at == 0)
            {
                used.Add(points[triangles[i]]);
                at = used.Count;
            }
            triangles[i] = at - 1;
        }
        return new Net([.. used], triangles);
    }
}
