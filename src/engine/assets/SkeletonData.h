#pragma once
#include "core/math/Color.h"
#include "core/math/Rect.h"
#include "engine/scene/EngineObject.h"

namespace engine {

// An animated drawing: pieces of one texture that are attached to bones. Two texts describe it.
//
// The atlas has a line for each piece, in pixels from the texture's top left:   cat_eyes 64 0 40 20
// The skeleton:
//   {"bones":      [{"name": "body"}, {"name": "tail", "on": "body", "at": [-30, 5], "turn": 20, "scale": [1, 1]}],
//    "slots":      [{"name": "tail", "bone": "tail", "shows": "tail"},
//                   {"name": "eyes", "bone": "body", "shows": "open"}],
//    "skins":      {"cat": {"eyes": {"open": {"piece": "cat_eyes", "at": [0, 12], "turn": 0, "size": [40, 20]}}}},
//    "animations": {"wave": {
//      "bones": {"tail": {"turn": [[0, 20], [0.5, -20], [1, 20]], "move": [[0, 0, 0]], "scale": [[0, 1, 1]]}},
//      "slots": {"eyes": {"show": [[0, "open"], [0.9, "closed"]], "tint": [[0, "#FFFFFFFF"]]}}}}}
// Slots are drawn in their order. Each key starts with its time in seconds. Between two keys, values change evenly, but
// "show" changes at once. Lengths are in pixels, and turns in degrees anticlockwise. Animations add to the bones' own
// positions.
class SkeletonData final : public EngineObject {
 public:
  static constexpr std::size_t kMostBones = 1000;

  // Both texts may come from the network. Returns null, with a warning, if they are damaged or too large.
  static Ref<SkeletonData> Create(std::string_view json, std::string_view atlas, const Ref<Texture>& texture,
                                  const Ref<Material>& material, float scale = 0.01f);

  struct Bone {
    std::string name;
    int on = -1;  // the index of the parent bone; -1: none
    Vec2 at, scale{1, 1};
    float turn = 0;
  };
  struct Slot {
    std::string name, shows;
    std::size_t bone = 0;
  };
  struct Piece {
    Rect uv;
    Vec2 at, size;
    float turn = 0;
  };
  struct Skin {
    std::string name;
    std::vector<std::unordered_map<std::string, Piece>> slots;
  };
  struct Key {
    float second = 0;
    Vec4 value;  // for a tint: red, green, blue, alpha
    std::string shows;
  };
  struct Track {
    enum class Changes { Turn, Move, Scale, Tint, Show } changes = Changes::Turn;
    std::size_t target = 0;  // the index of the bone or slot
    std::vector<Key> keys;
  };
  struct Animation {
    std::string name;
    float seconds = 0;
    std::vector<Track> tracks;
  };

  std::vector<Bone> bones;
  std::vector<Slot> slots;
  std::vector<Skin> skins;
  std::vector<Animation> animations;
  Ref<Texture> picture;
  Ref<Material> drawMaterial;
  float scale = 0.01f;  // units per pixel

  const Skin* FindSkin(std::string_view name) const;
  const Animation* FindAnimation(std::string_view name) const;
};

}  // namespace engine
