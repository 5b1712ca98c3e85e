#include "game/config/values/Gradients.h"

#include "game/config/values/Colours.h"
#include "model/config/common.h"

namespace lumaro {

static constexpr std::size_t kMostKeys = 8;

// Whatever the names of content's fields are: make says what a key of it is.
template <class Key, class List, class Make>
static std::vector<Key> KeysOf(const List& list, bool reversed, Make make) {
  std::vector<Key> keys(std::min(static_cast<std::size_t>(list.size()), kMostKeys));
  std::size_t i = 0;
  for (const auto& each : list) {
    Key& key = keys[std::min(i++, kMostKeys - 1)];
    key = make(each);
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

}  // namespace lumaro
