/*
 * Rasterises the triangles that a LayerCamera puts into a DrawList, in the order of its calls, so
 * later ones blend over earlier ones. DrawSoftly brings each triangle to pixels, weighs its three
 * corners at every covered pixel, samples the texture and fades the result at the clip's borders.
 * Row 0 of the picture is the lowest, and Keep turns the rows round when it writes them.
 */
#pragma once
#include <cmath>
#include <cstdio>
#include <string>

#include "engine/render/Picture.h"
#include "engine/render/Texture.h"
#include "engine/ui/LayerCamera.h"

// Draws what a camera gets with the processor, so that tests see a screen without a graphics card.
inline Picture DrawSoftly(LayerCamera& camera, Colour background) {
  const Vec2 size = camera.TargetSize();
  Picture picture(int(size.x), int(size.y));
  for (int i = 0; i < picture.width * picture.height; ++i) {
    // The share of the height, from 0 in the lowest row: the background goes from half its
    // brightness there towards one and a half at the top.
    float f = float(i / picture.width) / size.y;
    picture.pixels[std::size_t(i) * 4] = std::uint8_t(background.r * 255 * (0.5f + f));
    picture.pixels[std::size_t(i) * 4 + 1] = std::uint8_t(background.g * 255 * (0.5f + f));
    picture.pixels[std::size_t(i) * 4 + 2] = std::uint8_t(background.b * 255 * (0.5f + f));
    picture.pixels[std::size_t(i) * 4 + 3] = 255;
  }
  DrawList list;
  camera.AddTriangles(camera, list);
  auto sample = [](const Texture* t, Vec2 uv, float* out) {
    if (!t) {
      out[0] = out[1] = out[2] = out[3] = 1;
      return;
    }
    // Texel centres lie at halves: with a width of 4, u = 0.375 gives x = 1, exactly texel 1.
    // Neighbours beyond the border are clamped to it.
    float x = uv.x * float(t->width()) - 0.5f, y = uv.y * float(t->height()) - 0.5f;
    int x0 = int(std::floor(x)), y0 = int(std::floor(y));
    float fx = x - float(x0), fy = y - float(y0);
    auto at = [&](int px, int py) {
      return t->picture().At(std::clamp(px, 0, t->width() - 1), std::clamp(py, 0, t->height() - 1));
    };
    const auto *a = at(x0, y0), *b = at(x0 + 1, y0), *c = at(x0, y0 + 1), *d = at(x0 + 1, y0 + 1);
    for (int i = 0; i < 4; ++i)
      out[i] = ((float(a[i]) * (1 - fx) + float(b[i]) * fx) * (1 - fy) + (float(c[i]) * (1 - fx) + float(d[i]) * fx) * fy) / 255;
  };
  for (const DrawCall& call : list.calls)
    for (std::uint32_t i = call.firstIndex; i < call.firstIndex + call.indices; i += 3) {
      const DrawVertex* v[3];
      Vec3 p[3];
      for (std::uint32_t k = 0; k < 3; ++k) {
        v[k] = &list.vertices[list.indices[i + k]];
        p[k] = camera.ToScreen(v[k]->position);
      }
      // Twice the area, signed by the winding. Dividing by it makes the weights positive inside
      // for both windings, so slivers near zero have to go first.
      float area = (p[1].x - p[0].x) * (p[2].y - p[0].y) - (p[2].x - p[0].x) * (p[1].y - p[0].y);
      if (std::abs(area) < 1e-6f) continue;
      int left = std::max(0, int(std::min({p[0].x, p[1].x, p[2].x}))), right = std::min(picture.width - 1, int(std::max({p[0].x, p[1].x, p[2].x})));
      int low = std::max(0, int(std::min({p[0].y, p[1].y, p[2].y}))), high = std::min(picture.height - 1, int(std::max({p[0].y, p[1].y, p[2].y})));
      for (int y = low; y <= high; ++y)
        for (int x = left; x <= right; ++x) {
          Vec2 q{float(x) + 0.5f, float(y) + 0.5f};
          float w[3];
          for (int k = 0; k < 3; ++k) {
            // The edge opposite corner k: the weight is 1 at that corner and 0 on the edge.
            Vec3 a = p[(k + 1) % 3], b = p[(k + 2) % 3];
            w[k] = ((b.x - a.x) * (q.y - a.y) - (b.y - a.y) * (q.x - a.x)) / area;
          }
          bool in = true;  // edges belong to one triangle only
          for (int k = 0; k < 3; ++k) {
            Vec3 a = p[(k + 1) % 3], b = p[(k + 2) % 3];
            float sign = area > 0 ? 1.0f : -1.0f;
            // Two triangles with the same winding run along a shared edge in opposite directions,
            // so just one of them owns it. Otherwise blended pixels on the seam would be drawn
            // twice or not at all.
            bool owns = (b.y - a.y) * sign < 0 || (b.y == a.y && (b.x - a.x) * sign > 0);
            if (w[k] < 0 || (w[k] == 0 && !owns)) in = false;
          }
          if (!in) continue;
          Vec2 uv = v[0]->uv * w[0] + v[1]->uv * w[1] + v[2]->uv * w[2];
          float colour[4], texel[4];
          for (int c = 0; c < 4; ++c)
            colour[c] = (float(v[0]->colour >> (8 * c) & 255) * w[0] + float(v[1]->colour >> (8 * c) & 255) * w[1] +
                         float(v[2]->colour >> (8 * c) & 255) * w[2]) / 255;
          sample(call.texture.get(), uv, texel);
          float alpha = colour[3] * texel[3];
          // A clip without width means no clipping. Inside, alpha grows from 0 at the border to 1
          // at the softness: 4 units in with a softness of 10 gives 0.4. The tiny minimum makes a
          // softness of 0 a hard edge.
          if (call.clip.width > 0) {
            Vec3 world = camera.PointAt(q);
            auto edge = [](float from, float to, float at, float soft) {
              return Clamp01(std::min(at - from, to - at) / std::max(soft, 1e-5f));
            };
            alpha *= edge(call.clip.x, call.clip.x + call.clip.width, world.x, call.softness.x) *
                     edge(call.clip.y, call.clip.y + call.clip.height, world.y, call.softness.y);
          }
          std::uint8_t* out = picture.At(x, y);
          // Letters take only their alpha from the texture. The picture's own alpha stays 255.
          for (int c = 0; c < 3; ++c)
            out[c] = std::uint8_t(float(out[c]) * (1 - alpha) + 255 * alpha * colour[c] * (call.look == DrawCall::Look::Letters ? 1 : texel[c]) + 0.5f);
        }
    }
  return picture;
}

// Writes a binary PPM, which begins with the top row and has three bytes a pixel, so alpha is left
// out.
inline void Keep(const Picture& picture, const std::string& path) {
  FILE* file = std::fopen(path.c_str(), "wb");
  std::fprintf(file, "P6 %d %d 255\n", picture.width, picture.height);
  for (int y = picture.height - 1; y >= 0; --y)
    for (int x = 0; x < picture.width; ++x) std::fwrite(picture.At(x, y), 1, 3, file);
  std::fclose(file);
}
