/*
 * Builds programs for the graphics card out of text and holds the GLSL that goes into them. A
 * Program compiles a corner stage and a pixel stage with the same traits turned into defines,
 * links them, and then finds its values by name. Set writes to whichever program is in use, so Use
 * has to come before it. The pieces lean on each other: kSeen brings ToEye and FogShare, and
 * kLight builds Base, SunShare, LampLight and InFog for the model pieces after it.
 */
#include "engine/render/ShaderCode.h"

#include <epoxy/gl.h>

#include <string>

#include "engine/base/Log.h"

// GLSL wants the version line first, so the defines stand between it and the code. A length of -1
// means text that ends in a zero; a string_view need not, so its size is given. A refused shader
// is logged and its handle is returned all the same.
static std::uint32_t Compiled(GLenum kind, const std::string& traits, std::string_view code) {
  const std::uint32_t shader = glCreateShader(kind);
  const char* parts[] = {"#version 330 core\n", traits.c_str(), code.data()};
  const GLint lengths[] = {-1, -1, static_cast<GLint>(code.size())};
  glShaderSource(shader, 3, parts, lengths);
  glCompileShader(shader);
  GLint fine = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &fine);
  if (!fine) {
    std::string text(4096, '\0');
    glGetShaderInfoLog(shader, static_cast<GLsizei>(text.size()), nullptr, text.data());
    LogError("the graphics card refuses a shader: " + text);
  }
  return shader;
}

Program::Program(std::string_view vertexCode, std::string_view pixelCode, int traits) : program_(glCreateProgram()) {
  // Bit i of traits stands for entry i, so this order has to follow Program::Trait. Textured | Lit
  // is 2 + 2048 = 2050, bits 1 and 11, and defines TEXTURED and LIT.
  static constexpr const char* kNames[] = {"LOW",    "TEXTURED", "SKINNED", "OUTLINE",  "BLURS", "CLIPPED", "DODGES",
                                           "CIRCLE", "LETTERS",  "GROUND",  "MIRRORED", "LIT",   "GAPS",    "LAMPS"};
  std::string defined;
  for (std::size_t i = 0; i < std::size(kNames); ++i)
    if (traits >> i & 1) defined += std::string("#define ") + kNames[i] + "\n";
  // Both stages need the same defines: LIT, for one, adds outputs at the corners that the pixel
  // code takes in.
  const std::uint32_t vertex = Compiled(GL_VERTEX_SHADER, defined, vertexCode);
  const std::uint32_t pixel = Compiled(GL_FRAGMENT_SHADER, defined, pixelCode);
  glAttachShader(program_, vertex);
  glAttachShader(program_, pixel);
  glLinkProgram(program_);
  // A shader that is still attached is only marked here; it goes when the program goes.
  glDeleteShader(vertex);
  glDeleteShader(pixel);
}

Program::~Program() {
  glDeleteProgram(program_);
}

void Program::Use() {
  glUseProgram(program_);
}

// Asks the card for each name once, since places don't change after linking. A name that the
// program lacks is kept as -1, which the glUniform calls ignore without an error.
int Program::Find(const char* name) {
  auto found = places_.find(name);
  if (found == places_.end()) found = places_.emplace(name, glGetUniformLocation(program_, name)).first;
  return found->second;
}

// Also the one for samplers, which take the number of a texture unit.
void Program::Set(const char* name, int value) {
  glUniform1i(Find(name), value);
}
void Program::Set(const char* name, float value) {
  glUniform1f(Find(name), value);
}
void Program::Set(const char* name, Vec2 value) {
  glUniform2f(Find(name), value.x, value.y);
}
void Program::Set(const char* name, Vec3 value) {
  glUniform3f(Find(name), value.x, value.y, value.z);
}
void Program::Set(const char* name, Colour value) {
  glUniform4f(Find(name), value.r, value.g, value.b, value.a);
}
// Reads count matrices in a row from the first one's floats, so Matrix must hold nothing besides
// them. GL_FALSE: they lie column by column already.
void Program::Set(const char* name, const Matrix* values, int count) {
  glUniformMatrix4fv(Find(name), count, GL_FALSE, values->m.data());
}

// A flat view looks the same way everywhere, so there fog goes by depth along uForward instead of
// distance from the eye. With uFogRange 10 to 30, something 15 away has a share of 0.25, which the
// curve eases to 0.16 before uFog.a scales it. The 1e-3 keeps an empty range from dividing by
// zero.
const char* const ShaderCode::kSeen = R"(
uniform vec3 uEye;
uniform vec3 uForward;
uniform int uFlatView;  // orthographic
uniform vec4 uFog;      // alpha 0: none
uniform vec2 uFogRange;
vec3 ToEye(vec3 at) { return uFlatView != 0 ? -uForward : normalize(uEye - at); }
float FogShare(vec3 at) {
  float far = uFlatView != 0 ? dot(at - uEye, uForward) : distance(at, uEye);
  float share = clamp((far - uFogRange.x) / max(uFogRange.y - uFogRange.x, 1e-3), 0.0, 1.0);
  return share * share * (3.0 - 2.0 * share) * uFog.a;
}
)";

// The cross products turn normals rightly but flip them when the scale mirrors, which the
// determinant's sign undoes; a normal of no length becomes up. Bone numbers must stay below 64.
// The light under LIT uses the same weights as kLevel's pixel path, with the sun's colour squared
// as a cheap step to linear, so change both together. The outline is multiplied by w to cancel the
// perspective division: its width holds up to w = 12 and is half of that at 24.
const char* const ShaderCode::kModelCorner = R"(
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec2 aUv;
layout(location = 3) in vec4 aColour;
layout(location = 4) in uvec4 aBones;
layout(location = 5) in vec4 aWeights;
#ifdef MIRRORED
uniform float uNearest;
#endif
uniform mat4 uBones[64];  // the first places a stiff mesh
uniform mat4 uView;
uniform mat4 uProjection;
uniform float uOutline;  // share of the picture's height
uniform float uAspect;
#ifdef LIT
uniform vec3 uSun;
uniform vec3 uSunColour;
uniform vec3 uSky;
uniform vec3 uGround;
out vec3 vLight;
out vec4 vTurned;
#endif
out vec3 vWorld;
out vec3 vNormal;
out vec3 vOwn;
out vec2 vUv;
out vec4 vColour;
void main() {
#ifdef SKINNED
  mat4 place = uBones[aBones.x] * aWeights.x + uBones[aBones.y] * aWeights.y + uBones[aBones.z] * aWeights.z +
               uBones[aBones.w] * aWeights.w;
#else
  mat4 place = uBones[0];
#endif
  vec4 world = place * vec4(aPosition, 1);
  mat3 turn = mat3(place);
  // Right for models that are scaled unevenly, too.
  vec3 normal = mat3(cross(turn[1], turn[2]), cross(turn[2], turn[0]), cross(turn[0], turn[1])) * aNormal;
  vNormal = dot(normal, normal) > 0.0 ? normalize(normal) * sign(determinant(turn)) : vec3(0, 1, 0);
  vWorld = world.xyz;
  vOwn = aPosition;
  vUv = aUv;
  vColour = aColour;
  gl_Position = uProjection * (uView * world);
#ifdef LIT
  vec3 ambient = mix(uGround, uSky, vNormal.y * 0.5 + 0.5);
  ambient = mix(ambient, vec3(dot(ambient, vec3(0.3, 0.5, 0.2))), 0.45);
  vLight = uSunColour * uSunColour * max(dot(vNormal, uSun), 0.0) * 0.95 + ambient * 0.62;
  vTurned = vec4(dot(vNormal, uSun), dot(vNormal, ToEye(vWorld)), vNormal.y, FogShare(vWorld));
#endif
#ifdef MIRRORED
  gl_ClipDistance[0] = world.y - 0.03;  // the ground itself isn't seen in its own mirror
  gl_ClipDistance[1] = dot(world.xyz, uForward) - uNearest;  // nor what is too near for the picture
#endif
#ifdef OUTLINE
  vec2 out2 = (uProjection * vec4(mat3(uView) * vNormal, 0)).xy;
  out2.x *= uAspect;
  if (dot(out2, out2) > 0.0) {
    out2 = normalize(out2) * uOutline;
    gl_Position.xy += vec2(out2.x / uAspect, out2.y) * min(gl_Position.w, 12.0);  // thinner when far away
  }
#endif
}
)";

// vWorld is taken before uView because kFlat compares it with uClip. Under MIRRORED the second
// clip distance is a constant 1, so that plane cuts nothing here.
const char* const ShaderCode::kFlatCorner = R"(
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec2 aUv;
layout(location = 2) in vec4 aColour;
uniform mat4 uView;
uniform mat4 uProjection;
out vec2 vWorld;
out vec2 vUv;
out vec4 vColour;
void main() {
  vWorld = aPosition.xy;
  vUv = aUv;
  vColour = aColour;
  gl_Position = uProjection * (uView * vec4(aPosition, 1));
#ifdef MIRRORED
  gl_ClipDistance[0] = aPosition.y;
  gl_ClipDistance[1] = 1.0;
#endif
}
)";

// Needs no corner data: the three come out at (-1, -1), (3, -1) and (-1, 3), one triangle larger
// than the target, and vUv runs from 0 to 1 across the visible part. Depth is that of the far
// plane.
const char* const ShaderCode::kScreenCorner = R"(
out vec2 vUv;
void main() {
  vUv = vec2(gl_VertexID == 1 ? 2 : 0, gl_VertexID == 2 ? 2 : 0);
  gl_Position = vec4(vUv * 2.0 - 1.0, 1, 1);
}
)";

// LeaveGaps compares one value with four thresholds in each 2 by 2 block: at 0.75 three of four
// pixels go, and within 1 of the eye all go. SunShare reads 3 by 3 places, moved 1.5 texels along
// the normal so that a surface doesn't shade itself; outside the map everything counts as lit. A
// lamp at half its range gives (1 - 0.25)² = 0.56 of its light, and wrap lets light reach past the
// edge turned away from it.
const char* const ShaderCode::kLight = R"(
in vec3 vWorld;
in vec3 vNormal;
in vec3 vOwn;
in vec2 vUv;
in vec4 vColour;
out vec4 oColour;
uniform sampler2D uTexture;
uniform vec4 uTint;
uniform vec3 uSun;          // toward it
uniform vec3 uSunColour;
uniform vec4 uLamps[4];     // place and range
uniform vec3 uLampColours[4];
uniform int uLampCount;
uniform vec3 uSky;
uniform vec3 uGround;
uniform sampler2DShadow uShadow;
uniform mat4 uShadowMatrix;
uniform float uShadowTexel;  // in the world; 0: no shadows
#ifdef LIT
in vec3 vLight;
in vec4 vTurned;  // the normal toward the sun, the eye and up, and the share of fog
#endif

// Leaves out pixels where this would cover the place to be seen, or the camera itself.
#ifdef GAPS
uniform vec3 uSeen;
void LeaveGaps() {
  const float kOrder[4] = float[](0.1, 0.6, 0.85, 0.35);
  vec3 way = vWorld - uEye, toSeen = uSeen - uEye;
  float far = length(way), aside = 1.0 - dot(way, toSeen) / (far * length(toSeen));
  float gaps = max(0.75 * (1.0 - smoothstep(0.015, 0.06, aside)) * step(far, length(toSeen) - 0.4),
                   1.0 - smoothstep(1.0, 2.0, far));
  ivec2 pixel = ivec2(gl_FragCoord.xy) & 1;
  if (gaps > kOrder[pixel.y * 2 + pixel.x]) discard;
}
#else
void LeaveGaps() {}
#endif

vec4 Base() {
  LeaveGaps();
  vec4 base = uTint * vColour;
#ifdef TEXTURED
  base *= texture(uTexture, vUv);
#endif
  return base;
}

vec3 ToEye() { return ToEye(vWorld); }

#ifdef LOW
float SunShare(vec3 normal) { return 1.0; }
#else
float SunShare(vec3 normal) {
  if (uShadowTexel <= 0.0) return 1.0;
  vec3 at = (uShadowMatrix * vec4(vWorld + normal * uShadowTexel * 1.5, 1)).xyz;
  if (any(lessThan(at.xy, vec2(0))) || any(greaterThan(at.xy, vec2(1))) || at.z > 1.0) return 1.0;
  float texel = 1.0 / float(textureSize(uShadow, 0).x);
  float sum = 0.0;
  for (int y = -1; y <= 1; ++y)
    for (int x = -1; x <= 1; ++x) sum += texture(uShadow, vec3(at.xy + vec2(x, y) * texel * 1.25, at.z));
  float edge = max(abs(at.x - 0.5), abs(at.y - 0.5)) * 2.0;  // shadows fade out where their map ends
  return mix(sum / 9.0, 1.0, smoothstep(0.85, 1.0, edge));
}
#endif

vec3 LampLight(vec3 normal, float wrap) {
  vec3 sum = vec3(0);
#ifdef LAMPS
  for (int i = 0; i < uLampCount; ++i) {
    vec3 way = uLamps[i].xyz - vWorld;
    float far = length(way) / uLamps[i].w;
    float fall = clamp(1.0 - far * far, 0.0, 1.0);
    float turned = (dot(normal, way) / max(length(way), 1e-4) + wrap) / (1.0 + wrap);
    sum += uLampColours[i] * max(turned, 0.0) * fall * fall;
  }
#endif
  return sum;
}

vec3 InFog(vec3 colour) { return mix(colour, uFog.rgb, FogShare(vWorld)); }

#ifdef LOW
vec3 ToLinear(vec3 colour) { return colour * colour; }
vec3 FromLinear(vec3 light) { return sqrt(light); }
#else
vec3 ToLinear(vec3 colour) { return pow(max(colour, vec3(0)), vec3(2.2)); }
vec3 FromLinear(vec3 light) { return pow(light, vec3(1.0 / 2.2)); }
#endif

// Bright light bends toward white in place of being cut off.
vec3 ToScreen(vec3 light) {
  light = light * (2.51 * light + 0.03) / (light * (2.43 * light + 0.59) + 0.14);
  return FromLinear(clamp(light, 0.0, 1.0));
}

// A cloud of values from 0 to 1 that stays on the model.
float Hash(vec3 p) {
  p = fract(p * 0.3183099 + 0.1);
  p *= 17.0;
  return fract(p.x * p.y * p.z * (p.x + p.y + p.z));
}
float Noise(vec3 p) {
  vec3 cell = floor(p), in3 = fract(p);
  in3 = in3 * in3 * (3.0 - 2.0 * in3);
  vec4 low = vec4(Hash(cell), Hash(cell + vec3(1, 0, 0)), Hash(cell + vec3(0, 1, 0)), Hash(cell + vec3(1, 1, 0)));
  cell.z += 1.0;
  vec4 high = vec4(Hash(cell), Hash(cell + vec3(1, 0, 0)), Hash(cell + vec3(0, 1, 0)), Hash(cell + vec3(1, 1, 0)));
  vec4 all = mix(low, high, in3.z);
  vec2 row = mix(all.xz, all.yw, in3.x);
  return mix(row.x, row.y, in3.y);
}
)";

const char* const ShaderCode::kToon = R"(
uniform vec4 uLitColour;
uniform vec4 uShadeColour;
uniform vec4 uRimColour;
uniform vec2 uRim;  // where it begins and where it is whole; the other way round it lights all but the rim
void main() {
  vec4 base = Base();
#ifdef LIT  // a figure's triangles are small
  vec4 turned = vTurned;
#else
  vec3 normal = normalize(vNormal), eye = ToEye();
  vec4 turned = vec4(dot(normal, uSun), dot(normal, eye), normal.y, FogShare(vWorld));
#endif
  float lit = smoothstep(-0.02, 0.10, turned.x);
#ifndef LIT
  lit *= smoothstep(0.25, 0.75, SunShare(normal));
#endif
  vec3 ambient = mix(uGround, uSky, turned.z * 0.5 + 0.5);
  vec3 light = mix(uShadeColour.rgb, uLitColour.rgb, lit) * (uSunColour * 0.84 + ambient * 0.32);
  light += LampLight(normalize(vNormal), 0.3);
  vec3 colour = base.rgb * light;
#ifndef LIT
  float gloss = smoothstep(0.965, 0.985, dot(normal, normalize(eye + uSun))) * lit * 0.12;
  colour += gloss * uSunColour;
#endif
  float across = 1.0 - max(turned.y, 0.0);
  float width = uRim.y - uRim.x;
  float rim = clamp((across - uRim.x) / (abs(width) < 1e-3 ? 1e-3 : width), 0.0, 1.0);
  rim = rim * rim * (3.0 - 2.0 * rim) * uRimColour.a;
  colour = mix(colour, uRimColour.rgb, rim);
  oColour = vec4(mix(colour, uFog.rgb, turned.w), base.a);
}
)";

// Light is summed in linear values and goes through ToScreen before fog. OnGround works on the
// finished screen colour, touches only surfaces that face nearly straight up, and isn't called
// under LIT. Hollows above 0.5 fill up and are full puddles from 0.6. In a full puddle at uWet 1
// the mirror's share is 0.10 seen from straight above and 1.0 at a grazing look. Dry stones get a
// blurrier copy of the mirror and a longer smear than puddles.
const char* const ShaderCode::kLevel = R"(
uniform vec4 uEmission;  // with its power

#ifdef GROUND
uniform float uWet;         // 0 dry, 1 as after a heavy rain
uniform sampler2D uMirror;  // what stands on the ground, upside down, with smaller copies
uniform vec2 uTarget;       // size in pixels; 0: there is no mirror, only the sky

// Its grain, and what rain has left: water stands in the hollows, the stones between them only shine.
vec3 OnGround(vec3 colour, vec3 normal) {
  if (normal.y < 0.9) return colour;
  vec2 at = vWorld.xz;
  float hollow = Noise(vec3(at * 0.23, 3.7)) * 0.7 + Noise(vec3(at * 0.9, 1.3)) * 0.3;
  float puddle = smoothstep(0.50, 0.60, hollow) * uWet;
  float grain = Noise(vec3(at * 9.0, 0.5));
  colour *= mix((0.86 + 0.22 * grain) * (0.84 + 0.32 * hollow), 0.55, puddle);
  if (uWet <= 0.0) return colour;
  vec3 eye = ToEye();
  float across = 1.0 - max(eye.y, 0.0);
  vec3 mirrored = mix(uSky, uFog.rgb, across * across);
  if (uTarget.x > 0.0) {
    vec2 uv = gl_FragCoord.xy / uTarget;
    vec2 uneven = (vec2(grain, Noise(vec3(at * 7.0, 8.5))) - 0.5) * mix(0.035, 0.010, puddle);
    mirrored = vec3(0);
    for (int i = 0; i < 4; ++i) {  // the rougher, the longer light is drawn toward the eye
      vec2 drawn = vec2(0, (float(i) - 1.0) * mix(0.035, 0.004, puddle));
      mirrored += textureLod(uMirror, uv + uneven + drawn, mix(3.0, 1.0, puddle)).rgb * 0.25;
    }
  }
  float share = mix(0.06, 0.10, puddle) + mix(0.55, 0.9, puddle) * pow(across, 4.0);
  return mix(colour, mirrored, clamp(share * uWet, 0.0, 1.0));
}
#endif

#ifdef LIT  // at its corners: all that the lowest level can pay for
void main() {
  vec4 base = Base();
  vec3 own = ToLinear(base.rgb);
  vec3 light = vLight + LampLight(normalize(vNormal), 0.0) * 1.5;
  vec3 colour = own * light + ToLinear(uEmission.rgb) * own * uEmission.a * 4.0;
  oColour = vec4(InFog(ToScreen(colour)), base.a);
}
#else
void main() {
  vec4 base = Base();
  vec3 normal = normalize(vNormal);
  vec3 own = ToLinear(base.rgb);
  float sun = max(dot(normal, uSun), 0.0) * SunShare(normal);
  vec3 ambient = mix(uGround, uSky, normal.y * 0.5 + 0.5);
  ambient = mix(ambient, vec3(dot(ambient, vec3(0.3, 0.5, 0.2))), 0.45);
  vec3 light = ToLinear(uSunColour) * sun * 0.95 + ambient * 0.62 + LampLight(normal, 0.0) * 1.5;
  vec3 colour = own * light + ToLinear(uEmission.rgb) * own * uEmission.a * 4.0;
#ifndef LOW
  vec3 halfway = normalize(ToEye() + uSun);
  colour += pow(max(dot(normal, halfway), 0.0), 40.0) * sun * 0.12 * uSunColour;
#endif
  colour = ToScreen(colour);
#ifdef GROUND
  colour = OnGround(colour, normal);
#endif
  oColour = vec4(InFog(colour), base.a);
}
#endif
)";

// No sun, lamps or shadows, but Base still leaves gaps.
const char* const ShaderCode::kPlain = R"(
void main() {
  vec4 base = Base();
  oColour = vec4(InFog(base.rgb), base.a);
}
)";

const char* const ShaderCode::kDissolve = R"(
uniform float uWhole;  // 1 whole, 0 gone
void main() {
  float cloud = Noise(vOwn * 9.0) * 0.65 + Noise(vOwn * 23.0) * 0.35;
  float rest = uWhole * 1.1 - cloud;
  if (rest < 0.0 || uWhole <= 0.0) discard;
  vec4 base = Base();
  vec3 normal = normalize(vNormal);
  float lit = smoothstep(-0.02, 0.12, dot(normal, uSun));
  vec3 colour = base.rgb * mix(vec3(0.6), vec3(1), lit);
  float edge = uWhole < 1.0 ? 1.0 - smoothstep(0.0, 0.09, rest) : 0.0;
  colour = mix(colour, uTint.rgb * vec3(1.6, 1.2, 0.8) + vec3(0.35, 0.15, 0.05), edge);
  oColour = vec4(InFog(colour), 1);
}
)";

// Faces turned away count like those turned toward the eye. Here uRim.x must be below uRim.y, as
// smoothstep takes no falling range.
const char* const ShaderCode::kRim = R"(
uniform vec2 uRim;
void main() {
  float across = 1.0 - abs(dot(normalize(vNormal), ToEye()));
  oColour = vec4(uTint.rgb, uTint.a * smoothstep(uRim.x, uRim.y, across));
}
)";

// Calls LeaveGaps itself, as it doesn't go through Base; the line opens by the same rule as the
// model.
const char* const ShaderCode::kOutline = R"(
void main() {
  LeaveGaps();
#ifdef LIT
  float fog = vTurned.w;
#else
  float fog = FogShare(vWorld);
#endif
  oColour = vec4(mix(uTint.rgb, uFog.rgb, fog), uTint.a);
}
)";

// Depth is written without any pixel code. No LeaveGaps either: a model drawn with gaps still
// throws a whole shadow.
const char* const ShaderCode::kShadow = R"(
void main() {}
)";

// Clouds lie on a plane overhead; the 0.15 keeps their pattern from stretching without end near
// the horizon, where they also fade. The four weights add up to 1. Of the sun's two powers, 900
// makes the disc, down to 0.03 at 5 degrees off, and 12 the wide halo.
const char* const ShaderCode::kSky = R"(
in vec2 vUv;
out vec4 oColour;
uniform mat4 uToWorld;  // from the target's corners (-1 to 1) to directions
uniform vec4 uSkyColour;
uniform vec4 uHorizon;
uniform vec4 uGroundColour;
uniform vec3 uSun;
uniform vec3 uSunColour;

float Hash(vec2 p) { return fract(sin(dot(p, vec2(12.9898, 78.233))) * 43758.5453); }
float Noise(vec2 p) {
  vec2 cell = floor(p), in2 = fract(p);
  in2 = in2 * in2 * (3.0 - 2.0 * in2);
  return mix(mix(Hash(cell), Hash(cell + vec2(1, 0)), in2.x), mix(Hash(cell + vec2(0, 1)), Hash(cell + vec2(1)), in2.x),
             in2.y);
}

void main() {
  vec3 way = normalize((uToWorld * vec4(vUv * 2.0 - 1.0, 1, 1)).xyz);
  vec3 colour = mix(uHorizon.rgb, uSkyColour.rgb, pow(clamp(way.y, 0.0, 1.0), 0.55));
  if (way.y > 0.02) {
    vec2 at = way.xz / (way.y + 0.15) * 1.6;
    float cloud = Noise(at) * 0.5 + Noise(at * 2.1 + 7.0) * 0.27 + Noise(at * 4.3) * 0.15 + Noise(at * 8.9) * 0.08;
    vec3 lit = mix(uHorizon.rgb, vec3(1), 0.5);
    colour = mix(colour, lit, smoothstep(0.5, 0.85, cloud) * smoothstep(0.02, 0.25, way.y) * 0.65);
  }
  colour = mix(colour, mix(uHorizon.rgb, uGroundColour.rgb, 0.6), smoothstep(0.0, -0.12, way.y));
  float toSun = max(dot(way, uSun), 0.0);
  colour += uSunColour * (pow(toSun, 900.0) * 0.9 + pow(toSun, 12.0) * 0.10);
  oColour = vec4(colour, 1);
}
)";

// LETTERS uses only the texture's alpha and wins over TEXTURED. BLURS averages the middle and 24
// places whose distance grows by a square root, which spreads them evenly over the disc. DODGES
// with white doubles the texture up to 1; with black it leaves 0.45 of it. CIRCLE at 5 opens to
// 0.8 and starts to darken at 0.68, beyond the corners at 0.57. CLIPPED fades inward: 5 inside the
// edge with a softness of 10 leaves half the alpha.
const char* const ShaderCode::kFlat = R"(
in vec2 vWorld;
in vec2 vUv;
in vec4 vColour;
out vec4 oColour;
uniform sampler2D uTexture;
uniform int uHasAlpha;  // the texture's colours carry their alpha already
uniform vec4 uTint;
uniform vec4 uClip;     // lower left and upper right
uniform vec2 uSoftness;
uniform float uBlur;    // share of the texture, in hundredths
uniform float uHardness;

vec4 Read(vec2 uv) {
  vec4 colour = texture(uTexture, uv);
  if (uHasAlpha != 0 && colour.a > 0.0) colour.rgb /= colour.a;
  return colour;
}

void main() {
#ifdef CIRCLE  // lids that leave a round opening: none at 0, the whole picture from 5 on
  vec2 way = (vUv - 0.5) * vec2(1.0, 0.5625);
  float opening = uHardness * 0.16;
  vec4 colour = vec4(0, 0, 0, uTint.a * vColour.a * smoothstep(opening - 0.12, opening, length(way) + 0.0001));
  if (uHardness <= 0.0) colour.a = uTint.a * vColour.a;
#else
  vec4 colour = vColour * uTint;
#endif
#ifdef LETTERS
  colour.a *= texture(uTexture, vUv).a;
#elif defined(TEXTURED)
  vec4 own = Read(vUv);
#ifdef BLURS
  float weight = 1.0;
  for (int i = 0; i < 24; ++i) {  // along a spiral
    float turn = float(i) * 2.39996, far = sqrt((float(i) + 0.5) / 24.0);
    own += Read(vUv + vec2(cos(turn), sin(turn)) * far * uBlur * 0.01);
    weight += 1.0;
  }
  own /= weight;
#endif
#ifdef DODGES
  own.rgb = min(own.rgb / max(1.0 - colour.rgb * 0.5, vec3(0.02)), vec3(1)) * mix(vec3(1), colour.rgb, 0.55);
  colour = vec4(own.rgb, own.a * colour.a);
#else
  colour *= own;
#endif
#endif
#ifdef CLIPPED
  vec2 inside = min(vWorld - uClip.xy, uClip.zw - vWorld);
  if (min(inside.x, inside.y) < 0.0) discard;
  vec2 share = clamp(inside / max(uSoftness, vec2(1e-6)), 0.0, 1.0);
  colour.a *= share.x * share.y;
#endif
  if (colour.a <= 0.001) discard;
  oColour = colour;
}
)";

// Needs a texture with smaller copies down to level 6. Each level gives at most 1 - 0.72 = 0.28,
// and five of them make the 1.4. The four reads lie half a texel of their level aside: 2 pixels of
// the full picture at level 2, 32 at level 6.
const char* const ShaderCode::kGlow = R"(
in vec2 vUv;
out vec4 oColour;
uniform sampler2D uTexture;
vec3 Bright(vec2 uv, float level) { return max(textureLod(uTexture, uv, level).rgb - 0.72, 0.0); }
void main() {
  vec3 glow = vec3(0);
  for (int level = 2; level <= 6; ++level) {
    vec2 step = exp2(float(level)) * 0.5 / vec2(textureSize(uTexture, 0));
    for (int i = 0; i < 4; ++i)
      glow += Bright(vUv + step * vec2(i < 2 ? -1.0 : 1.0, (i & 1) == 0 ? -1.0 : 1.0), float(level)) * 0.25;
  }
  oColour = vec4(glow / 1.4, 1);  // the most there can be
}
)";

// The order matters: blur, glow, filter, lookup, then the darker edges. The lookup is 32 slices of
// 32 by 32 side by side, one for each step of blue. Blue 0.5 becomes 15.5 and mixes slices 15 and
// 16 evenly; the last slice has no neighbour and reads itself. The added 0.5 aims at texel
// centres, so red doesn't bleed into the next slice. The picture's alpha passes through.
const char* const ShaderCode::kLook = R"(
in vec2 vUv;
out vec4 oColour;
uniform sampler2D uPicture;
uniform sampler2D uLookup;
uniform float uLookupAmount;
uniform vec4 uFilter;
uniform float uVignette;
uniform float uBloom;
uniform sampler2D uGlow;
uniform vec2 uBlur;  // strength and distance

vec3 Graded(vec3 colour) {
  vec3 at = clamp(colour, 0.0, 1.0) * 31.0;
  float slice = floor(at.b);
  vec2 uv = vec2((slice * 32.0 + at.r + 0.5) / 1024.0, (at.g + 0.5) / 32.0);
  vec3 low = texture(uLookup, uv).rgb;
  vec3 high = texture(uLookup, uv + vec2(slice < 31.0 ? 1.0 / 32.0 : 0.0, 0)).rgb;
  return mix(low, high, at.b - slice);
}

void main() {
  vec4 whole = texture(uPicture, vUv);
  vec3 colour = whole.rgb;
#ifdef BLURS  // no mere question: without a graphics card, what it skips is worked out all the same
  vec2 toEdge = vUv - 0.5;
  vec3 sum = colour;
  float shift = fract(sin(dot(gl_FragCoord.xy, vec2(12.9898, 78.233))) * 43758.5453);  // hides the steps
  for (int i = 0; i < 10; ++i) sum += texture(uPicture, vUv - toEdge * uBlur.y * 0.03 * (float(i) + shift)).rgb;
  colour = mix(colour, sum / 11.0, clamp(length(toEdge) * uBlur.x * 2.0, 0.0, 1.0));
#endif
  if (uBloom > 0.0) colour += texture(uGlow, vUv).rgb * uBloom * 0.63;
  colour *= uFilter.rgb;
#ifdef TEXTURED
  colour = mix(colour, Graded(colour), uLookupAmount);
#endif
  if (uVignette > 0.0) {
    vec2 way = (vUv - 0.5) * 1.3;
    colour *= 1.0 - uVignette * 0.6 * smoothstep(0.35, 1.0, length(way));
  }
  oColour = vec4(colour, whole.a);
}
)";
