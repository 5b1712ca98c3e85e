#pragma once
#include "art/LightBox.h"
#include "engine/tween/Tween.h"

namespace lumaro {

// What all screens share of the look: the papers of the selected song, and fixed inks, sizes, distances and motions.
// Dark paper is quiet; only what can be touched, is earned or is live right now shines.

enum class Ink {
  Chalk,
  Soft,
  Faint,  // at 100, 72 and 42 %
  Dark,   // on lamps
  Lamp,
  Core,
  Moon,
  Good,
  Bad,
  Radiant,
  Warm,
  Dim  // how well a note was hit; Chalk and Bad are the other two
};

// Titles and scores have their own typeface. Name is the game's own, seen once.
enum class TextRole { Name, Hero, Score, Title, Head, Big, Label, Body, Small, Badge, TinyBadge, Tab };

// Heights in canvas units, for widgets made in code. Those of templates are in content/resources/widgets.
namespace space {
inline constexpr float kTouch = 132;  // nothing that is touched is smaller
inline constexpr float kRow = 176, kChip = 88;
}  // namespace space

// How long something takes, and how it gets there.
struct Motion {
  float seconds;
  EaseKind ease;
  static const Motion kPress, kRelease, kScreenIn, kScreenOut, kDialog, kRowIn, kLampOn, kNumbers, kToastIn, kToastOut,
      kBeat;
};
inline constexpr Motion Motion::kPress{0.08f, EaseKind::OutQuad}, Motion::kRelease{0.18f, EaseKind::OutBack},
    Motion::kScreenIn{0.35f, EaseKind::OutCubic}, Motion::kScreenOut{0.2f, EaseKind::InQuad},
    Motion::kDialog{0.3f, EaseKind::OutBack}, Motion::kRowIn{0.25f, EaseKind::OutQuad},
    Motion::kLampOn{0.25f, EaseKind::OutQuad}, Motion::kNumbers{0.6f, EaseKind::OutQuart},
    Motion::kToastIn{0.3f, EaseKind::OutCubic}, Motion::kToastOut{0.2f, EaseKind::InQuad},
    Motion::kBeat{0.25f, EaseKind::OutQuad};

// A widget that shows the colours of the selected song or the fonts of the language. Thousands can be on at once, so
// they do not subscribe: the theme looks for them when something has changed.
class IThemed {
 public:
  virtual ~IThemed() = default;
  virtual void OnThemeChanged() = 0;  // only while its object is active
};

class Theme {
 public:
  // The whole interface takes the song's colours at once, and its box of light lies behind the screens. Both come from
  // what its record stores.
  static void SelectSong(int id, Color baseColor);
  static void SelectBox(const LightBox& box);
  static const LightBox& SelectedBox();
  static const Papers& CurrentPapers() { return *SelectedBox().papers; }

  static Color ColorOf(Ink ink);
  static Color Ground();  // the darkest, in front
  static Color Sheet();   // cards and rows
  static Color Raised();  // what lies on them
  static Color Off();     // what cannot be pressed

  struct Type {
    Ref<Font> font;
    float size = 0, lineHeight = 0, letterSpacing = 0;
  };
  static const Type& TypeOf(TextRole role);
};

}  // namespace lumaro
