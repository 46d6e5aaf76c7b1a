/*
 * Builds a mono WAV file of 16 bits in a string, header first and then one sample per frame; a
 * tone of 0 hertz is silence.
 */
#pragma once
#include <cmath>
#include <cstdint>
#include <numbers>
#include <string>

constexpr int kWaveRate = 12'800;  // a bin is 50 Hz wide

// A WAV file with one tone.
inline std::string Tone(float seconds, float hertz = 0, float strength = 1) {
  auto frames = static_cast<std::uint32_t>(seconds * kWaveRate);
  std::string file = "RIFF";
  // Appends the bytes as they lie in memory, so the type of each value sets the width of its
  // field.
  auto add = [&](auto value) { file.append(reinterpret_cast<const char*>(&value), sizeof value); };
  // The size leaves out the first 8 bytes: 36 more of header, then 2 for each frame.
  add(36 + frames * 2);
  file += "WAVEfmt ";
  add(std::uint32_t{16});
  add(std::uint16_t{1});
  add(std::uint16_t{1});
  add(std::uint32_t{kWaveRate});
  add(std::uint32_t{kWaveRate * 2});
  add(std::uint16_t{2});
  add(std::uint16_t{16});
  file += "data";
  add(frames * 2);
  for (std::uint32_t i = 0; i < frames; ++i) {
    float wave = std::sin(2 * std::numbers::pi_v<float> * hertz * static_cast<float>(i) / kWaveRate);
    add(static_cast<std::int16_t>(32'000 * strength * wave));
  }
  return file;
}
