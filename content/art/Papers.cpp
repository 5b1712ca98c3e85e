#include "art/Papers.h"

namespace lumaro {

static constexpr Papers Row(std::string_view name, std::string_view companion, int p0, int p1, int p2, int p3, int p4,
                            int p5) {
  return {name, companion, {Rgb(p0), Rgb(p1), Rgb(p2), Rgb(p3), Rgb(p4), Rgb(p5)}};
}

std::span<const Papers> AllPapers() {
  static constexpr Papers all[] = {
      Row("ember", "orchid", 0x220820, 0x4b0d31, 0x840e35, 0xc53829, 0xe98a35, 0xf0d08f),
      Row("saffron", "moss", 0x1a0b29, 0x39174e, 0x742651, 0xb74b21, 0xd79628, 0xecd386),
      Row("clay", "ember", 0x1f0d16, 0x431c1d, 0x74301f, 0xa85a28, 0xd19853, 0xe9d1a0),
      Row("moss", "lagoon", 0x021817, 0x0c3224, 0x29532b, 0x637c2d, 0xb8a636, 0xe7d398),
      Row("lagoon", "reef", 0x031527, 0x002f46, 0x00545d, 0x008574, 0x68b986, 0xd7d99c),
      Row("glacier", "dusk", 0x0c0e32, 0x0e245f, 0x02468b, 0x1479b0, 0x65b2c4, 0xd1d7c2),
      Row("rain", "dusk", 0x031524, 0x0b2c46, 0x2f496a, 0x716c90, 0xcd9396, 0xeeceaf),
      Row("dusk", "saffron", 0x100f2e, 0x271e58, 0x53347e, 0x9b548d, 0xe1897b, 0xf4cd99),
      Row("orchid", "glacier", 0x150a32, 0x35135b, 0x6b1d7b, 0xb53989, 0xea808a, 0xf3cda3),
      Row("reef", "ember", 0x001627, 0x003044, 0x344575, 0xb3485f, 0xed835e, 0xf5cd90),
      Row("lilac", "reef", 0x140f28, 0x27224f, 0x3e3e81, 0x6f63b8, 0xd28bb3, 0xf3ccad),
      Row("clover", "mango", 0x00171f, 0x003132, 0x02553f, 0x29863d, 0x95b338, 0xe2d77f),
      Row("midnight", "dusk", 0x0a0f32, 0x1c205f, 0x303d92, 0x4c6ac8, 0xda924f, 0xf0d08f),
      Row("mango", "ember", 0x001721, 0x00303a, 0x16524f, 0x8d6d00, 0xdd9314, 0xf2d07d),
      Row("lotus", "dusk", 0x07132a, 0x002d47, 0x005161, 0x00818c, 0xd88aa2, 0xf2cbba),
      Row("volt", "lagoon", 0x120a35, 0x2f1363, 0x572199, 0x9142d0, 0xc99e1e, 0xe5d67f),
      Row("pewter", "reef", 0x0b1423, 0x1c2b40, 0x354962, 0x5e748b, 0x90a9b8, 0xdfd4b3),
      Row("parasol", "glacier", 0x08112e, 0x11255b, 0x184097, 0xcc2538, 0x5db0d8, 0xe3d3a8),
      Row("aurora", "lilac", 0x0b102e, 0x0f2756, 0x034e6e, 0x068665, 0xca8ace, 0xeacfb1),
      Row("cherry", "clover", 0x00181a, 0x01322f, 0x055449, 0xc2335d, 0xa7ad34, 0xe2d690),
      Row("beacon", "glacier", 0x031527, 0x022d4a, 0x0b4e6d, 0xa85550, 0x78afbc, 0xe1d3af)};
  return all;
}

const Papers& PapersNamed(std::string_view name) {
  static constexpr Papers kGold = Row("gold", "dusk", 0x241205, 0x5a3612, 0x9c6420, 0xd9962f, 0xf3bf5a, 0xfff0c4);
  if (name == kGold.name) return kGold;
  const std::span<const Papers> all = AllPapers();
  auto found = std::ranges::find(all, name, &Papers::name);
  return found == all.end() ? PapersNamed("dusk") : *found;
}

const Papers& CompanionOf(const Papers& papers) { return PapersNamed(papers.companion); }

const Papers& PapersOf(Color songBaseColor) {
  auto distance = [&](const Papers& papers) {
    float r = papers[3].r - songBaseColor.r, g = papers[3].g - songBaseColor.g, b = papers[3].b - songBaseColor.b;
    return r * r + g * g + b * b;
  };
  return *std::ranges::min_element(AllPapers(), {}, distance);
}

Color Mixed(Color a, Color b, float share) {
  return {a.r + (b.r - a.r) * share, a.g + (b.g - a.g) * share, a.b + (b.b - a.b) * share, a.a + (b.a - a.a) * share};
}

std::uint32_t Packed(Color color) {
  auto channel = [](float value) {
    return static_cast<std::uint32_t>(std::lround(std::clamp(value, 0.0f, 1.0f) * 255));
  };
  return channel(color.r) | channel(color.g) << 8 | channel(color.b) << 16 | channel(color.a) << 24;
}

Color Papers::Between(float sheet) const {
  sheet = std::clamp(sheet, 0.0f, 5.0f);
  int lower = std::min(static_cast<int>(sheet), 4);
  return Mixed(sheets[lower], sheets[lower + 1], sheet - static_cast<float>(lower));
}

}  // namespace lumaro
