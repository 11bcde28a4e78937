/*
 * Holds GLSL source text that ShaderProgram compiles. Stages are joined by the names of their
 * outputs and inputs: Vertex feeds Lit and Sheer, SparkVertex feeds TintedPicture, CloudVertex
 * feeds CloudPicture, and Finish takes fragTexCoord and texture0 as raylib's default vertex stage
 * supplies them. Uniforms are found by name at run time, so one renamed here must also be renamed
 * in the C# calls that set it, or its value goes nowhere without a compile error. Attribute slots
 * must agree with MeshBuffer. Sheer and CloudPicture write colour already multiplied by opacity,
 * which calls for premultiplied blending.
 */
namespace Korvane.Desktop.Drawing;

/// <summary>The programs of the graphics card. One vertex stage serves everything that has bones.</summary>
public static class Shaders
{
    /// <summary>
    /// Poses a vertex with two bones: skin.x and skin.y number them within the figure, skin.z is
    /// the share of the second. instance.x is what BoneTexture.Add returned, and 1023 must equal
    /// that texture's Columns; being 341 * 3, it never splits a matrix between rows. Bone 341
    /// starts at texel 1023, which is column 0 of row 1. Each texel holds the factors of one output
    /// coordinate, so the vector stands left of the matrix, and w = 0 keeps the shift out of the
    /// normal. colour.a says how much tint a vertex takes. lift is multiplied by w to survive the
    /// perspective division unchanged.
    /// </summary>
    public const string Vertex = """
        #version 330
        layout(location = 0) in vec3 position;
        layout(location = 1) in vec3 normal;
        layout(location = 2) in vec4 colour;
        layout(location = 3) in vec4 skin;
        layout(location = 4) in vec4 surface;
        layout(location = 5) in vec4 instance;      // first bone, flash, grey, -
        layout(location = 6) in vec4 tint;
        uniform mat4 viewProjection;
        uniform sampler2D bones;                    // three texels = one 3x4 matrix
        uniform float lift;                         // towards the eye, for marks that lie on a surface
        out vec3 worldPosition; out vec3 worldNormal; out vec4 albedo; out vec4 look; out vec2 uv; out float grey;

        mat3x4 bone(float index) {
            int i = int(instance.x + index + 0.5) * 3;
            ivec2 at = ivec2(i % 1023, i / 1023);
            return mat3x4(texelFetch(bones, at, 0), texelFetch(bones, at + ivec2(1, 0), 0), texelFetch(bones, at + ivec2(2, 0), 0));
        }

        void main() {
            mat3x4 m = bone(skin.x) * (1.0 - skin.z) + bone(skin.y) * skin.z;
            worldPosition = vec4(position, 1.0) * m;
            worldNormal = vec4(normal, 0.0) * m;
            albedo = vec4(mix(colour.rgb, colour.rgb * tint.rgb, colour.a), tint.a);
            look = vec4(surface.z, surface.w, skin.w, instance.y);   // gloss, glow, openness, flash
            grey = instance.z;
            uv = surface.xy;
            gl_Position = viewProjection * vec4(worldPosition, 1.0);
            gl_Position.z -= lift * gl_Position.w;
        }
        """;

    /// <summary>
    /// Serves passes that need depths alone: the card takes the depth from gl_Position by itself,
    /// and no colour is written. The outputs of Vertex may go unread, so figures can be posed by
    /// the same bones as under Lit. Nothing is discarded, so a triangle leaves its full shape
    /// whatever its tint, opacity or texture says. Lit reads its shadowMap as depths from 0 nearest
    /// the lamp to 1 farthest. With a matrix from Lens.Lamp, which spans 1 to 80, its margin of
    /// 0.0008 is about 0.06 units, while one step of a two-byte depth is about 0.0012.
    /// </summary>
    public const string Depth = """
        #version 330
        void main() {}
        """;

    /// <summary>
    /// Squares the surface colour to reckon in linear light and takes the root at the end; the
    /// backdrop colour is squared too, so that fog matches it. In lit, the place is first pushed
    /// along the normal, by 0.03 facing the lamp and up to 0.10 turned away, against surfaces
    /// shading themselves. Beyond the map it counts as lit. The 4x4 weights sum to 3 each way,
    /// hence the division by 9. Full shadow still leaves 0.18 of the key light. The shoulder starts
    /// at 0.7 without a jump and stays below 1: a peak of 1.0 becomes about 0.89.
    /// </summary>
    public const string Lit = """
        #version 330
        in vec3 worldPosition; in vec3 worldNormal; in vec4 albedo; in vec4 look; in vec2 uv; in float grey;
        uniform sampler2D surfaceTexture;
        uniform sampler2D shadowMap;
        uniform mat4 shadowMatrix;
        uniform vec3 eye;
        uniform vec4 middle;                        // of the pool of light, and its size
        uniform vec3 keyDirection;
        uniform vec3 keyColour;
        uniform vec3 fillColour;
        uniform vec3 skyAmbient;
        uniform vec3 groundAmbient;
        uniform vec3 fogLow;
        uniform vec3 fogHigh;
        uniform vec4 fogRange;                      // start, end, screen height, house light outside the ring
        out vec4 result;

        float lit(vec3 n) {
            vec3 p = (shadowMatrix * vec4(worldPosition + n * (0.03 + 0.07 * (1.0 - max(dot(n, keyDirection), 0.0))), 1.0)).xyz * 0.5 + 0.5;
            if (any(lessThan(p, vec3(0.0))) || any(greaterThan(p, vec3(1.0)))) return 1.0;
            vec2 size = vec2(textureSize(shadowMap, 0)), cell = p.xy * size - 0.5, f = fract(cell);
            // Nearly everywhere the corners and the middle agree, and eleven reads are saved.
            float low = p.z - 0.0008;
            ivec2 at = ivec2(floor(cell));
            float five = step(low, texelFetch(shadowMap, at, 0).r) + step(low, texelFetch(shadowMap, at + ivec2(-1, -1), 0).r)
                + step(low, texelFetch(shadowMap, at + ivec2(2, -1), 0).r)
                       + step(low, texelFetch(shadowMap, at + ivec2(-1, 2), 0).r) + step(low, texelFetch(shadowMap, at + ivec2(2, 2), 0).r);
            if (five == 0.0 || five == 5.0) return five * 0.2;
            float sum = 0.0;
            // 3x3 taps with bilinear weights: soft edge of constant width
            for (int y = -1; y <= 2; y++) for (int x = -1; x <= 2; x++) {
                float wx = x == -1 ? 1.0 - f.x : x == 2 ? f.x : 1.0, wy = y == -1 ? 1.0 - f.y : y == 2 ? f.y : 1.0;
                sum += wx * wy * step(low, texelFetch(shadowMap, at + ivec2(x, y), 0).r);
            }
            return sum / 9.0;
        }

        void main() {
            vec3 n = normalize(worldNormal), view = normalize(eye - worldPosition);
            vec3 base = albedo.rgb * texture(surfaceTexture, uv).rgb;
            base = mix(base, vec3(dot(base, vec3(0.3, 0.5, 0.2))) * vec3(0.76, 0.66, 1.0), grey);
            base *= base;                                              // to linear light (gamma 2)
            float open = look.z * look.z;
            float wrap = smoothstep(0.30, 0.95, dot(n, keyDirection) * 0.5 + 0.5);
            float key = wrap > 0.0 ? wrap * mix(0.18, 1.0, lit(n)) : 0.0;
            float pool = mix(fogRange.w, 1.0, smoothstep(15.0, 5.0, length(worldPosition.xz - middle.xz) / middle.w));
            vec3 light = mix(groundAmbient, skyAmbient, n.y * 0.5 + 0.5) * open
                       + keyColour * key * mix(open, 1.0, 0.6) * pool
                       + fillColour * max(dot(n, normalize(vec3(0.9, 0.06, -0.4))), 0.0) * open;
            float edge = pow(1.0 - max(dot(n, view), 0.0), 3.0);
            vec3 rim = skyAmbient * edge * smoothstep(-0.3, 0.6, n.y) * 0.9 * open * step(0.001, look.x);
            float shine = pow(max(dot(n, normalize(keyDirection + view)), 0.0), 48.0) * look.x * key;
            vec3 colour = base * light + rim * (0.35 + base) + vec3(shine) * keyColour * 0.6 + base * look.y;
            colour = mix(colour, vec3(1.0), look.w * look.w);
            float fog = smoothstep(fogRange.x, fogRange.y, distance(eye, worldPosition));
            vec3 back = mix(fogLow, fogHigh, gl_FragCoord.y / fogRange.z);
            colour = mix(colour, back * back, fog);
            float peak = max(colour.r, max(colour.g, colour.b));
            colour *= peak > 0.7 ? (1.0 - 0.3 * exp((0.7 - peak) / 0.3)) / peak : 1.0;   // soft shoulder that keeps the hue
            result = vec4(sqrt(colour), 1.0);
        }
        """;

    /// <summary>Marks on the ground and beams of light: colour and opacity alone.</summary>
    public const string Sheer = """
        #version 330
        in vec4 albedo; in vec4 look;
        out vec4 result;
        void main() {
            float opacity = albedo.a * look.z;
            result = vec4(albedo.rgb * opacity, opacity * (1.0 - look.y));
        }
        """;

    /// <summary>The six corners of a picture need no buffer: their number says where they are.</summary>
    public const string SparkVertex = """
        #version 330
        layout(location = 0) in vec4 centre;        // and the cell of the sheet, 16 more for one that lies on the ground
        layout(location = 1) in vec4 axes;          // half width and half height in the picture's plane
        layout(location = 2) in vec4 colour;        // premultiplied
        uniform mat4 viewProjection;
        uniform vec3 right;
        uniform vec3 up;
        out vec2 uv; out vec4 tint;

        void main() {
            const vec2 corners[6] = vec2[](vec2(-1, -1), vec2(1, -1), vec2(1, 1), vec2(-1, -1), vec2(1, 1), vec2(-1, 1));
            vec2 c = corners[gl_VertexID], p = axes.xy * c.x + axes.zw * c.y;
            int cell = int(centre.w + 0.5);
            bool lies = cell >= 16;
            uv = (vec2(cell % 4, cell % 16 / 4) + vec2(c.x, -c.y) * 0.48 + 0.5) / 4.0;
            tint = colour;
            vec3 place = centre.xyz + (lies ? vec3(p.x, 0.0, p.y) : right * p.x + up * p.y);
            gl_Position = viewProjection * vec4(place, 1.0);
            if (!lies) {
                // Tested as if nearer by its own size: a flame that stands on the ground must not be cut off by it.
                vec4 nearer = viewProjection * vec4(place + cross(up, right) * length(axes.zw) * 0.8, 1.0);
                gl_Position.z = nearer.z / nearer.w * gl_Position.w;
            }
        }
        """;

    /// <summary>
    /// Multiplies a cell of the sheet by the tint that SparkVertex hands on. That tint is
    /// premultiplied, so the picture must be as well for the product to be; a tint with colour but
    /// little opacity then adds light instead of covering. SparkVertex picks the cell from a 4x4
    /// sheet: number 6 is column 2, row 1, and 22 is the same cell lying on the ground. Its factor
    /// 0.48 instead of 0.5 stops short of the cell's border, so u runs from 0.505 to 0.745 rather
    /// than 0.5 to 0.75 and filtering does not pull in the neighbours.
    /// </summary>
    public const string TintedPicture = """
        #version 330
        in vec2 uv; in vec4 tint;
        uniform sampler2D picture;
        out vec4 result;
        void main() { result = texture(picture, uv) * tint; }
        """;

    /// <summary>One lying sheet for each layer of a cloud bank.</summary>
    public const string CloudVertex = """
        #version 330
        uniform mat4 viewProjection;
        uniform vec4 place;                         // and the time
        uniform vec4 size;                          // across, along, lowest and highest layer
        out vec3 world; out vec2 uv; out float layer;

        void main() {
            const vec2 corners[6] = vec2[](vec2(0, 0), vec2(1, 0), vec2(1, 1), vec2(0, 0), vec2(1, 1), vec2(0, 1));
            uv = corners[gl_VertexID];
            layer = float(gl_InstanceID);
            world = place.xyz + vec3((uv.x - 0.5) * size.x, mix(size.z, size.w, layer * 0.5), (uv.y - 0.5) * size.y);
            gl_Position = viewProjection * vec4(world, 1.0);
        }
        """;

    /// <summary>
    /// Shows a puff where its height in blue exceeds least. Under full cover least is -0.3, 0.04
    /// and 0.38 for layers 0 to 2, so the lowest is solid while the highest shows nothing below
    /// 0.38 and is opaque from 0.51. At half cover the highest needs more than 1.03, which no texel
    /// reaches, so it vanishes first as the clouds part. Layers drift at 1, 1.4 and 1.8 times the
    /// speed and start at different offsets, so that the pattern, repeating every 17 units, does
    /// not line up between them. Colours are mixed as given, without the squaring that Lit does.
    /// </summary>
    public const string CloudPicture = """
        #version 330
        in vec3 world; in vec2 uv; in float layer;
        uniform sampler2D cover;
        uniform sampler2D puffs;                    // where they face, and their height
        uniform vec4 place;
        uniform vec3 eye;
        uniform vec3 keyDirection;
        uniform vec3 light;
        uniform vec3 shade;
        uniform vec3 fogLow;
        uniform vec3 fogHigh;
        uniform vec4 fogRange;
        out vec4 result;

        void main() {
            float thick = texture(cover, uv).r;
            if (thick < 0.01) discard;
            vec2 drift = vec2(0.006, 0.004) * place.w;
            vec3 puff = texture(puffs, world.xz / 17.0 + drift * (1.0 + layer * 0.4) + layer * vec2(0.37, 0.61)).rgb;
            // Thin cover leaves only the tops of the puffs, and higher layers are made of tops alone.
            float least = 1.0 - thick * 1.3 + layer * 0.34;
            float opacity = smoothstep(least, least + 0.13, puff.b) * smoothstep(0.0, 0.35, thick);
            vec2 side = puff.rg * 2.0 - 1.0;
            vec3 n = vec3(side.x, sqrt(max(0.05, 1.0 - dot(side, side))), side.y);
            float lit = smoothstep(-0.25, 1.0, dot(n, keyDirection)) * (0.55 + 0.45 * puff.b) + layer * 0.06;
            vec3 colour = mix(shade, light, lit);
            float far = smoothstep(fogRange.x, fogRange.y, distance(eye, world));
            colour = mix(colour, mix(fogLow, fogHigh, gl_FragCoord.y / fogRange.z), far);
            result = vec4(colour * opacity, opacity);
        }
        """;

    /// <summary>
    /// Smooths edges where the brightness jumps, along the edge only; then two soft beams from the rafters, darker corners,
    /// and a grain too fine to see that keeps the backdrop from showing steps.
    /// </summary>
    public const string Finish = """
        #version 330
        in vec2 fragTexCoord;
        uniform sampler2D texture0;
        uniform vec4 air;                           // width by height, strength of the beams, of the dark corners, -
        out vec4 result;
        float luma(vec2 offset, vec2 cell) { return dot(texture(texture0, fragTexCoord + offset * cell).rgb, vec3(0.3, 0.59, 0.11)); }

        float beam(vec2 p, float lean) {
            float along = p.y, across = abs(p.x - along * lean) / (0.07 + along * 0.13);
            return smoothstep(1.0, 0.0, across) * smoothstep(0.85, 0.0, along);
        }

        void main() {
            vec2 cell = 1.0 / vec2(textureSize(texture0, 0));
            float nw = luma(vec2(-1, -1), cell), ne = luma(vec2(1, -1), cell);
            float sw = luma(vec2(-1, 1), cell), se = luma(vec2(1, 1), cell), m = luma(vec2(0), cell);
            float low = min(m, min(min(nw, ne), min(sw, se))), high = max(m, max(max(nw, ne), max(sw, se)));
            vec3 colour = texture(texture0, fragTexCoord).rgb;
            if (high - low >= 0.04) {
                vec2 along = vec2(sw + se - nw - ne, nw + sw - ne - se);
                along /= min(abs(along.x), abs(along.y)) + max((nw + ne + sw + se) * 0.03, 0.008);
                along = clamp(along, -8.0, 8.0) * cell;
                vec3 near = 0.5 * (texture(texture0, fragTexCoord - along / 6.0).rgb + texture(texture0, fragTexCoord + along / 6.0).rgb);
                vec3 wide = 0.5 * near + 0.25 * (texture(texture0, fragTexCoord - along * 0.5).rgb + texture(texture0, fragTexCoord + along * 0.5).rgb);
                float l = dot(wide, vec3(0.3, 0.59, 0.11));
                colour = l < low || l > high ? near : wide;
            }
            vec2 p = vec2(fragTexCoord.x * air.x, 1.0 - fragTexCoord.y);
            float left = beam(p - vec2(-0.03, -0.05), 0.42), right = beam(vec2(air.x + 0.03 - p.x, p.y + 0.05), 0.42);
            // Bright things outshine a beam.
            colour += (vec3(0.62, 0.70, 1.0) * left + vec3(1.0, 0.75, 0.91) * right) * (1.0 - colour) * (1.0 - colour) * air.y;
            vec2 corner = abs(fragTexCoord - 0.5) * 2.0;
            float dark = smoothstep(0.55, 1.5, length(corner * vec2(0.95, 1.0))) * air.z;
            colour *= mix(vec3(1.0), vec3(0.42, 0.34, 0.62), dark);
            float grain = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5;
            result = vec4(colour + grain / 255.0, 1.0);
        }
        """;
}
