/*
 * Converts gradients between the engine's form and two content records, and also compares, tints
 * and blends them. The GradientTO record holds colours as text and the compact one as packed
 * numbers, but both are read through KeysOf, which limits and sorts the keys. Colour and alpha
 * keys are separate lists, with their own times and their own limit of kMostKeys. Writing a record
 * applies no such limit.
 */
#include "game/config/values/Gradients.h"

#include "core/math/Mix.h"
#include "data/List.h"
#include "engine/input/Keyboard.h"
#include "game/config/values/Colours.h"
#include "model/config/common.h"

namespace lumaro {

static constexpr std::size_t kMostKeys = 8;

// Converts a content list of keys to the engine's keys. `make` converts one key.
template <class Key, class List, class Make>
static std::vector<Key> KeysOf(const List& list, bool reversed, Make make) {
  // Keys past the eighth overwrite the last slot, so of ten keys, numbers 0 to 6 and 9 remain. The
  // choice follows the order of the list, not the times. An empty list gives no slots, and the
  // loop does not run.
  std::vector<Key> keys(std::min(static_cast<std::size_t>(list.size()), kMostKeys));
  std::size_t i = 0;
  for (const auto& each : list) {
    Key& key = keys[std::min(i++, kMostKeys - 1)];
    key = make(each);
    // Mirrors the time: 0.25 becomes 0.75. Keys in rising order then run backwards, which the sort
    // below puts right.
    if (reversed) key.time = 1 - key.time;
  }
  std::ranges::sort(keys, {}, &Key::time);
  return keys;
}

Gradient ToGradient(const config::GradientTO& content, bool reverseGradient) {
  Gradient gradient;
  gradient.fixed = content.Mode != config::GradientMode::Blend;
  gradient.alphas = KeysOf<Gradient::AlphaKey>(
      content.AlphaKeys, reverseGradient, [](const auto& key) { return Gradient::AlphaKey{key.Alpha, key.Time}; });
  gradient.colors = KeysOf<Gradient::ColorKey>(content.ColorKeys, reverseGradient, [](const auto& key) {
    return Gradient::ColorKey{GetColorFromHexString(key.Color), key.Time};
  });
  return gradient;
}

Ptr<config::GradientTO> ToTO(const Gradient& gradient) {
  auto content = New<config::GradientTO>();
  content->Mode = gradient.fixed ? config::GradientMode::Fixed : config::GradientMode::Blend;
  for (const Gradient::AlphaKey& key : gradient.alphas) {
    auto stored = New<config::GradientAlphaKeyTO>();
    stored->Alpha = key.alpha;
    stored->Time = key.time;
    content->AlphaKeys.Add(stored);
  }
  for (const Gradient::ColorKey& key : gradient.colors) {
    auto stored = New<config::GradientColorKeyTO>();
    // The text has two digits per channel, so a channel of 0.5 is stored as 7F and read back as
    // 127/255.
    stored->Color = GetHexFromColor(key.color);
    stored->Time = key.time;
    content->ColorKeys.Add(stored);
  }
  return content;
}

Ptr<config::CompactGradientTO> ToCompactGradientTO(const Gradient& gradient) {
  auto content = New<config::CompactGradientTO>();
  content->mode = gradient.fixed ? config::GradientMode::Fixed : config::GradientMode::Blend;
  for (const Gradient::AlphaKey& key : gradient.alphas) {
    auto stored = New<config::CompactGradientAlphaKeyTO>();
    stored->alpha = key.alpha;
    stored->time = key.time;
    content->alphaKeys.Add(stored);
  }
  for (const Gradient::ColorKey& key : gradient.colors) {
    auto stored = New<config::CompactGradientColorKeyTO>();
    // The packed number keeps the alpha, unlike the text in ToTO.
    stored->color = GetIntFromColor(key.color);
    stored->time = key.time;
    content->colorKeys.Add(stored);
  }
  return content;
}

// Compares position by position and exactly, so the same keys in another order count as different.
static bool SameKeys(const auto& a, const auto& b, auto valuesOf) {
  if (a.size() != b.size()) return false;
  for (std::size_t i = 0; i < a.size(); ++i)
    if (valuesOf(a[i]) != valuesOf(b[i])) return false;
  return true;
}

bool EqualsCompactGradient(const config::CompactGradientTO* gradientTO, const config::CompactGradientTO* other) {
  if (!gradientTO || !other || gradientTO->mode != other->mode) return false;
  // As an empty list agrees with any list, two gradients that both equal a third one may still
  // differ from each other.
  auto agree = [](const auto& a, const auto& b, auto valuesOf) {
    return a.empty() || b.empty() || SameKeys(a, b, valuesOf);
  };
  return agree(
             gradientTO->alphaKeys, other->alphaKeys, [](const auto& key) { return std::pair(key.alpha, key.time); }) &&
         agree(gradientTO->colorKeys, other->colorKeys, [](const auto& key) { return std::pair(key.color, key.time); });
}

bool Compare(const config::GradientTO& gradientA, const config::GradientTO& gradientB) {
  return SameKeys(gradientA.AlphaKeys, gradientB.AlphaKeys,
                  [](const auto& key) { return std::pair(key.Alpha, key.Time); }) &&
         SameKeys(
             gradientA.ColorKeys, gradientB.ColorKeys, [](const auto& key) { return std::pair(key.Color, key.Time); });
}

Gradient CreateBlendGradient(Color color1, Color color2) {
  Gradient gradient;
  gradient.colors = {{{color1.r, color1.g, color1.b, 1}, 0}, {{color2.r, color2.g, color2.b, 1}, 1}};
  gradient.alphas = {{color1.a, 0}, {color2.a, 1}};
  return gradient;
}

// Colours with the same hue and saturation differ only by a factor. A colour's brightness is its largest channel.
Gradient TintGradient(Gradient gradient, Color tint) {
  auto brightnessOf = [](Color color) { return std::max({color.r, color.g, color.b}); };
  if (brightnessOf(tint) <= 0) tint = Color();  // black has no hue, so white is used instead
  for (Gradient::ColorKey& key : gradient.colors) {
    // The largest channel of the new colour equals that of the old one: with brightness 0.8 and a
    // tint of {0.4, 0.2, 0}, the factor is 2 and the result {0.8, 0.4, 0}. The check above keeps
    // the divisor above 0.
    const float factor = brightnessOf(key.color) / brightnessOf(tint);
    key.color = {tint.r * factor, tint.g * factor, tint.b * factor, 1};
  }
  return gradient;
}

Gradient ToGradient(const config::CompactGradientTO& content, bool reverseGradient) {
  Gradient gradient;
  gradient.fixed = content.mode != config::GradientMode::Blend;
  gradient.alphas = KeysOf<Gradient::AlphaKey>(
      content.alphaKeys, reverseGradient, [](const auto& key) { return Gradient::AlphaKey{key.alpha, key.time}; });
  gradient.colors = KeysOf<Gradient::ColorKey>(content.colorKeys, reverseGradient, [](const auto& key) {
    return Gradient::ColorKey{GetColorFromInt(key.color), key.time};
  });
  return gradient;
}

// Fills `blend` with a key for each time of both gradients' keys, sorted. If there are more than kMostKeys, only the
// first ones and the last one are kept.
template <class Key> static void TakeKeyTimes(
    std::vector<Key>& blend, std::vector<Key> Gradient::* keys, const Gradient& a, const Gradient& b) {
  blend = a.*keys;
  for (const Key& key : b.*keys)
    if (std::ranges::find(a.*keys, key.time, &Key::time) == (a.*keys).end()) blend.push_back(key);
  std::ranges::sort(blend, {}, &Key::time);
  // Of ten keys, the eighth and ninth are erased. The sort comes first, so the last key kept is
  // the latest one.
  if (blend.size() > kMostKeys) blend.erase(blend.begin() + kMostKeys - 1, blend.end() - 1);
}

Gradient GradientExtensions::Lerp(const Gradient& a, const Gradient& b, float t) {
  Gradient blend;
  Lerp(a, b, t, blend);
  return blend;
}

// `blend` must be neither `a` nor `b`, because its keys are overwritten while both are still being
// read.
void GradientExtensions::Lerp(const Gradient& a, const Gradient& b, float t, Gradient& blend) {
  const float share = std::clamp(t, 0.0f, 1.0f);
  // Both gradients are evaluated at each time, so a key that only one of them has is mixed with
  // the other's colour at that time.
  auto colourAt = [&](float time) { return Mix(a.Evaluate(time), b.Evaluate(time), share); };
  // The result is smooth even when both gradients are fixed.
  blend.fixed = false;
  TakeKeyTimes(blend.alphas, &Gradient::alphas, a, b);
  TakeKeyTimes(blend.colors, &Gradient::colors, a, b);
  for (Gradient::AlphaKey& key : blend.alphas) key.alpha = colourAt(key.time).a;
  for (Gradient::ColorKey& key : blend.colors) key.color = colourAt(key.time);
}

}  // namespace lumaro
