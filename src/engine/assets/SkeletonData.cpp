/*
 * Turns an atlas text and a skeleton text into one checked SkeletonData. Create() puts size limits
 * on both texts, then a Reader fills the new object in place: the atlas first, then bones, slots,
 * skins and animations. That order matters, because later parts refer to earlier ones by name and
 * the Reader looks the names up in what it has read so far. A part that does not fit throws an
 * Error, which Create() turns into a warning and a null result, so a half-filled skeleton does not
 * reach the caller.
 */
#include "engine/assets/SkeletonData.h"

#include <charconv>

#include "engine/assets/TemplateText.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"

namespace engine {

namespace {

constexpr std::size_t kMostBytes = 4u << 20;  // of each text
// Counted over all animations of a skeleton together, not for each track.
constexpr std::size_t kMostKeys = 100'000;

using Value = TemplateValue;

// As this does not return, callers may use a value right after their check, as In() does when it
// dereferences what it found.
[[noreturn]] void Refuse(const Value& value, std::string_view why) {
  throw Error(Concat("line ", value.line, ": ", why));
}

// Tests the number after its conversion, because one like 1e99 is beyond the range of a float and
// would become infinite.
float Finite(const Value& value) {
  if (value.kind != Value::Number || !std::isfinite(static_cast<float>(value.number)))
    Refuse(value, "expected a number");
  return static_cast<float>(value.number);
}

// Holds what is needed only while reading: the atlas pieces by name and the count of keys. The
// results go straight into the skeleton, which must outlive the reader.
struct Reader {
  SkeletonData& skeleton;
  std::unordered_map<std::string, Rect> pieces;
  std::size_t keys = 0;

  // Expects exactly five words in a line that is not blank: a name, left, top, width and height. A
  // later line with the same name replaces the earlier one.
  void ReadAtlas(std::string_view text) {
    const float width = static_cast<float>(skeleton.picture->Width()),
                height = static_cast<float>(skeleton.picture->Height());
    while (!text.empty()) {
      std::string_view line = text.substr(0, text.find('\n'));
      // The last line may lack its line break; the limit keeps the step over the break inside the
      // text.
      text.remove_prefix(std::min(line.size() + 1, text.size()));
      std::vector<std::string_view> words;
      while (!line.empty()) {
        const std::size_t end = std::min(line.find_first_of(" \t\r"), line.size());
        // Separators in a row give empty words, which are dropped. The "\r" among them lets lines
        // with Windows endings pass.
        if (end > 0) words.push_back(line.substr(0, end));
        line.remove_prefix(std::min(end + 1, line.size()));
      }
      if (words.empty()) continue;
      float at[4] = {};
      for (std::size_t i = 0; i < 4; ++i)
        if (words.size() != 5 || std::from_chars(words[i + 1].begin(), words[i + 1].end(), at[i]).ec != std::errc() ||
            !std::isfinite(at[i]))
          throw Error(Concat("the atlas has '", words[0], "' without its four numbers"));
      // Pixels count from the top, but v counts from the bottom, so the lower edge is what is
      // stored. In a texture of 100 by 50, "open 40 0 10 10" becomes x 0.4, y 1 - 10/50 = 0.8,
      // width 0.1 and height 0.2.
      pieces[std::string(words[0])] = {at[0] / width, 1 - (at[1] + at[3]) / height, at[2] / width, at[3] / height};
    }
  }

  void Read(const Value& all) {
    for (const Value& bone : In(all, "bones", Value::List).values) skeleton.bones.push_back(ReadBone(bone));
    // At least one bone is required, while the lists of slots, skins and animations may be empty.
    // The count is tested once the whole list has been read.
    if (skeleton.bones.empty() || skeleton.bones.size() > SkeletonData::kMostBones)
      throw Error(Concat(skeleton.bones.size(), " bones"));
    for (const Value& slot : In(all, "slots", Value::List).values)
      skeleton.slots.push_back(
          {TextIn(slot, "name"), TextIn(slot, "shows"), Index(skeleton.bones, In(slot, "bone", Value::Text))});
    if (skeleton.slots.size() > SkeletonData::kMostBones) throw Error(Concat(skeleton.slots.size(), " slots"));
    ForEach(In(all, "skins", Value::Record), [&](const std::string& name, const Value& skin) {
      skeleton.skins.push_back(ReadSkin(name, skin));
    });
    ForEach(In(all, "animations", Value::Record), [&](const std::string& name, const Value& animation) {
      skeleton.animations.push_back(ReadAnimation(name, animation));
    });
  }

  // For members that must be there. The error names the line of the value if it has the wrong
  // kind, or of the record if the value is absent.
  static const Value& In(const Value& record, std::string_view name, Value::Kind kind) {
    const Value* found = record.Find(name);
    if (!found || found->kind != kind) Refuse(found ? *found : record, Concat("expected '", name, "'"));
    return *found;
  }
  // For members that may be absent: these give an empty string, without an error.
  static std::string TextIn(const Value& record, std::string_view name) {
    const Value* found = record.Find(name);
    return found ? found->text : std::string();
  }
  // Only an absent member gets the default. One that is present but is not a list of two finite
  // numbers is refused.
  static Vec2 Pair(const Value& record, std::string_view name, Vec2 otherwise) {
    const Value* found = record.Find(name);
    if (!found) return otherwise;
    if (found->kind != Value::List || found->values.size() != 2) Refuse(*found, "expected two numbers");
    return {Finite(found->values[0]), Finite(found->values[1])};
  }
  static float Turn(const Value& record) {
    const Value* found = record.Find("turn");
    return found ? Finite(*found) : 0;
  }
  template <class F>
  static void ForEach(const Value& record, F&& read) {
    for (std::size_t i = 0; i < record.names.size(); ++i) read(record.names[i], record.values[i]);
  }
  // Finds the position of a name, so that the finished skeleton can link by index. If a name
  // occurs twice, the first one counts.
  template <class T>
  static std::size_t Index(const std::vector<T>& among, const Value& name) {
    auto found = std::ranges::find(among, name.text, &T::name);
    if (found == among.end()) Refuse(name, Concat("there is no '", name.text, "'"));
    return static_cast<std::size_t>(found - among.begin());
  }

  // The parent of a bone must come before it, so the bones cannot form a circle.
  SkeletonData::Bone ReadBone(const Value& bone) const {
    const Value* on = bone.Find("on");
    // The new bone joins the list only after this returns, so a bone that names itself as its
    // parent is refused too.
    return {TextIn(bone, "name"), on ? static_cast<int>(Index(skeleton.bones, *on)) : -1, Pair(bone, "at", {}),
            Pair(bone, "scale", {1, 1}), Turn(bone)};
  }

  SkeletonData::Skin ReadSkin(const std::string& name, const Value& text) const {
    SkeletonData::Skin skin{name, {}};
    // Keeps the skin's slots parallel to the skeleton's, so one index serves both. A slot that the
    // skin does not mention keeps an empty map.
    skin.slots.resize(skeleton.slots.size());
    ForEach(text, [&](const std::string& slot, const Value& shown) {
      auto& pictures = skin.slots[Index(skeleton.slots, Named(shown, slot))];
      ForEach(shown, [&](const std::string& called, const Value& piece) {
        auto found = pieces.find(TextIn(piece, "piece"));
        if (found == pieces.end()) Refuse(piece, Concat("the atlas has no '", TextIn(piece, "piece"), "'"));
        // Without a "size", a piece has its size in the atlas: a width of 0.1 in a texture 100
        // pixels wide gives 10 again.
        const Vec2 own{found->second.width * static_cast<float>(skeleton.picture->Width()),
                       found->second.height * static_cast<float>(skeleton.picture->Height())};
        pictures[called] = {found->second, Pair(piece, "at", {}), Pair(piece, "size", own), Turn(piece)};
      });
    });
    return skin;
  }
  // Wraps the name of a member, which has no line of its own, so that Index() can report the line
  // of the member's value.
  static Value Named(const Value& place, const std::string& name) {
    Value value;
    value.line = place.line;
    value.text = name;
    return value;
  }

  SkeletonData::Animation ReadAnimation(const std::string& name, const Value& text) {
    using Changes = SkeletonData::Track::Changes;
    SkeletonData::Animation animation{name, 0, {}};
    // Makes one track for each kind of change of each target. The list of kinds belongs to the
    // group, so a "tint" under "bones" is refused.
    auto read = [&](std::string_view where, const auto& targets,
                    std::initializer_list<std::pair<std::string_view, Changes>> kinds) {
      const Value* group = text.Find(where);
      if (!group) return;
      ForEach(*group, [&](const std::string& target, const Value& changes) {
        ForEach(changes, [&](const std::string& what, const Value& list) {
          auto kind = std::ranges::find(kinds, what, [](const auto& each) { return each.first; });
          if (kind == kinds.end()) Refuse(list, Concat("nothing changes '", what, "'"));
          animation.tracks.push_back({kind->second, Index(targets, Named(changes, target)), {}});
          for (const Value& key : list.values) animation.tracks.back().keys.push_back(ReadKey(key, kind->second));
          // Guarantees that a finished track has at least one key; the next line relies on it.
          if (animation.tracks.back().keys.empty()) Refuse(list, "expected keys");
          // The longest track sets the length: if one ends at 1 and another at 0.5, the animation
          // lasts 1 second.
          animation.seconds = std::max(animation.seconds, animation.tracks.back().keys.back().second);
        });
      });
    };
    read("bones", skeleton.bones, {{"turn", Changes::Turn}, {"move", Changes::Move}, {"scale", Changes::Scale}});
    read("slots", skeleton.slots, {{"tint", Changes::Tint}, {"show", Changes::Show}});
    return animation;
  }

  SkeletonData::Key ReadKey(const Value& text, SkeletonData::Track::Changes changes) {
    using Changes = SkeletonData::Track::Changes;
    const std::size_t numbers = changes == Changes::Move || changes == Changes::Scale ? 3 : 2;
    if (text.kind != Value::List || text.values.size() != numbers)
      Refuse(text, Concat("expected ", numbers, " values"));
    // Key 100,000 is still accepted, and the next one is refused.
    if (++keys > kMostKeys) Refuse(text, "too many keys");
    SkeletonData::Key key;
    key.second = Finite(text.values[0]);
    const Value& value = text.values[1];
    Color tint;
    // "show" keeps a text, and the others fill the four numbers from the front: a turn of 90
    // becomes 90, 0, 0, 0.
    if (changes == Changes::Show) key.shows = value.text;
    else if (changes != Changes::Tint) key.value = {Finite(value), numbers == 3 ? Finite(text.values[2]) : 0, 0, 0};
    else if (ReadPlain(value, tint)) key.value = {tint.r, tint.g, tint.b, tint.a};
    else Refuse(value, "expected a colour");
    return key;
  }
};

}  // namespace

// The texture is required, but the material is stored without a check and may be null.
Ref<SkeletonData> SkeletonData::Create(std::string_view json, std::string_view atlas, const Ref<Texture>& texture,
                                       const Ref<Material>& material, float scale) {
  // This is the one failure without a warning. The reader needs the texture's size, so it cannot
  // go on without one.
  if (!texture) return nullptr;
  auto skeleton = New<SkeletonData>();
  skeleton->picture = texture;
  skeleton->drawMaterial = material;
  skeleton->scale = scale;
  try {
    if (json.size() > kMostBytes || atlas.size() > kMostBytes) throw Error("too large");
    Reader reader{*skeleton, {}, 0};
    reader.ReadAtlas(atlas);
    // The parsed tree lives until the end of this statement, so Read() may hold references into
    // it. What the skeleton keeps is copied.
    reader.Read(ParseTemplateText(json));
    return skeleton;
  } catch (const std::exception& error) {
    Logger::WarnCh("Assets", "A skeleton cannot be read:", error.what());
    return nullptr;
  }
}

// Returns null for an unknown name. The pointer leads into the vector, so it is valid only until
// the skins change.
const SkeletonData::Skin* SkeletonData::FindSkin(std::string_view name) const {
  auto found = std::ranges::find(skins, name, &Skin::name);
  return found == skins.end() ? nullptr : &*found;
}

const SkeletonData::Animation* SkeletonData::FindAnimation(std::string_view name) const {
  auto found = std::ranges::find(animations, name, &Animation::name);
  return found == animations.end() ? nullptr : &*found;
}

}  // namespace engine
