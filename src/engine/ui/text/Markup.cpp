#include "engine/ui/text/Markup.h"

#include <charconv>

#include "core/text/Ascii.h"
#include "core/text/ParseNumber.h"
#include "core/text/Utf16.h"

namespace engine {

namespace {

// Limits for texts from outside; more than any screen shows.
constexpr std::size_t kLongestTag = 256, kDeepestTags = 64, kMostUnits = 1 << 16;

Static<std::unordered_map<std::string, TextStyle>> namedStyles;

std::optional<Color> ReadColor(const std::string& value) {
  static const std::unordered_map<std::string, Color> names{
      {"red", {1, 0, 0}},       {"blue", {0, 0, 1}},     {"yellow", {1, 0.92f, 0.016f}},
      {"orange", {1, 0.5f, 0}}, {"green", {0, 0.5f, 0}}, {"lime", {0, 1, 0}},
      {"white", {1, 1, 1}},     {"black", {0, 0, 0}},    {"grey", {0.5f, 0.5f, 0.5f}}};
  if (auto known = names.find(ToLowerAscii(value)); known != names.end()) return known->second;
  if (!value.starts_with('#') || (value.size() != 7 && value.size() != 9)) return std::nullopt;
  const std::optional<std::uint32_t> number = ParseNumber<std::uint32_t>(value.substr(1), 16);
  if (!number) return std::nullopt;
  const std::uint32_t bits = value.size() == 7 ? *number << 8 | 255 : *number;
  auto channel = [bits](int shift) { return static_cast<float>(bits >> shift & 255) / 255; };
  return Color{channel(24), channel(16), channel(8), channel(0)};
}

struct Tag {
  std::string name, value;
  bool closes = false;
  std::size_t length = 0;  // 0: not a tag
};

Tag ReadTag(std::u16string_view source) {
  const std::size_t end = source.substr(0, kLongestTag).find(u'>');
  auto isLetter = [](char16_t c) { return (c >= u'a' && c <= u'z') || (c >= u'A' && c <= u'Z'); };
  std::size_t at = source.size() > 1 && source[1] == u'/' ? 2 : 1;
  if (end == std::u16string_view::npos || at >= end || !isLetter(source[at]) ||
      source.substr(1, end - 1).find(u'<') != std::u16string_view::npos)
    return {};
  Tag tag;
  tag.closes = at == 2;
  tag.length = end + 1;
  std::size_t nameEnd = at;
  while (nameEnd < end && (isLetter(source[nameEnd]) || source[nameEnd] == u'-')) ++nameEnd;
  tag.name = ToLowerAscii(ToUtf8(source.substr(at, nameEnd - at)));
  if (const std::size_t equals = source.substr(0, end).find(u'=', nameEnd); equals != std::u16string_view::npos) {
    std::u16string_view value = source.substr(equals + 1, end - equals - 1);
    auto strip = [&](char16_t c) {
      while (!value.empty() && value.front() == c) value.remove_prefix(1);
      while (!value.empty() && value.back() == c) value.remove_suffix(1);
    };
    for (char16_t c : {u' ', u'/', u' ', u'"', u'\''}) strip(c);
    tag.value = ToUtf8(value);
  }
  return tag;
}

// Adds the effects of tags to a Markup.
class TagReader {
 public:
  explicit TagReader(Markup& into) : markup(into) {}

  void Add(const Tag& tag) {
    if (tag.closes) Close(tag);
    else if (tag.name == "br") markup.text += u'\n';
    else if (tag.name == "sprite") AddPicture(tag);
    else if (opened.size() < kDeepestTags) Open(tag);
  }

 private:
  struct Opened {
    std::string name;
    TextStyle before;
  };

  void Open(const Tag& tag) {
    opened.push_back({tag.name, now});
    Use(StyleIn(tag));
  }

  // Also closes the tags that were opened inside it.
  void Close(const Tag& tag) {
    const auto last =
        std::find_if(opened.rbegin(), opened.rend(), [&](const Opened& each) { return each.name == tag.name; });
    if (last == opened.rend()) return;
    Use(last->before);
    opened.erase(std::prev(last.base()), opened.end());
  }

  void AddPicture(const Tag& tag) {
    int index = -1;
    std::from_chars(tag.value.data(), tag.value.data() + tag.value.size(), index);
    if (index < 0) return;
    const TextStyle around = now;
    TextStyle picture = now;
    picture.picture = index;
    Use(picture);
    markup.text += Markup::kPicture;
    Use(around);
  }

  // Returns the style of the text inside the tag.
  TextStyle StyleIn(const Tag& tag) {
    TextStyle style = now;
    if (tag.name == "b") {
      style.bold = true;
    } else if (tag.name == "color") {
      if (const std::optional<Color> color = ReadColor(tag.value)) style.color = color;
    } else if (tag.name == "link") {
      style.link = static_cast<int>(markup.links.size());
      markup.links.push_back(tag.value);
    } else if (tag.name == "style") {
      const auto named = namedStyles->find(tag.value);
      if (named == namedStyles->end()) return style;
      if (named->second.color) style.color = named->second.color;
      style.bold = style.bold || named->second.bold;
    }
    return style;
  }

  void Use(const TextStyle& style) {
    now = style;
    const int here = static_cast<int>(markup.text.size());
    if (markup.spans.back().start == here) markup.spans.back().style = now;
    else if (!(markup.spans.back().style == now)) markup.spans.push_back({here, now});
  }

  Markup& markup;
  std::vector<Opened> opened;
  TextStyle now;
};

}  // namespace

void Markup::DefineStyle(std::string name, TextStyle style) { (*namedStyles)[std::move(name)] = style; }

const TextStyle& Markup::StyleAt(int unit) const {
  auto after = std::ranges::upper_bound(spans, unit, {}, &Span::start);
  return std::prev(after)->style;
}

void Markup::Read(std::u16string_view source, bool plain) {
  source = source.substr(0, kMostUnits);
  text.clear();
  links.clear();
  spans.assign(1, {0, {}});
  if (plain || source.find(u'<') == std::u16string_view::npos) {
    text = source;
    return;
  }
  TagReader tags(*this);
  while (!source.empty()) {
    const Tag tag = source[0] == u'<' ? ReadTag(source) : Tag();
    if (tag.length == 0) text += source[0];
    else tags.Add(tag);
    source.remove_prefix(std::max<std::size_t>(tag.length, 1));
  }
}

}  // namespace engine
