#pragma once
#include "art/LightBox.h"
#include "engine/tween/Tween.h"

namespace lumaro {

// The common look of all screens: the colours of the selected song, and fixed inks, text sizes, distances and animation
// times. An ink is a colour for texts and icons. Only things that the player can touch, earn or that happen right now
// are bright.

enum class Ink {
  Chalk,
  Soft,
  Faint,  // Chalk, Soft and Faint are the same colour with an opacity of 100, 72 and 42 %
  Dark,   // for text on lamps
  Lamp,
  Core,
  Moon,
  Good,
  Bad,
  Radiant,
  Warm,
  Dim,  // Radiant, Warm and Dim are for judgements of notes, together with Chalk and Bad
  Own   // things that the player collects have several colours of their own
};

// The text styles. Name is only used for the name of the game, and Row for the titles of a list's rows: they have two
// lines if necessary, so that all rows have the same size.
enum class TextRole { Name, Hero, Score, Title, Head, Big, Label, Row, Body, Small, Badge, TinyBadge, Tab };

// Heights in units of the canvas, for widgets that are created in code. Templates have their sizes in
// content/resources/widgets.
namespace space {
inline constexpr float kTouch = 132;  // the minimum size of anything that can be touched
inline constexpr float kRow = 176, kChip = 88;
}  // namespace space

// The duration and the ease of an animation.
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

// Implemented by widgets whose look depends on the selected song or the language. After a change, the theme finds these
// widgets itself. They do not subscribe to a signal, because there can be thousands of them.
class IThemed {
 public:
  virtual ~IThemed() = default;
  virtual void OnThemeChanged() = 0;  // only called while the object is active
};

class Theme {
 public:
  // Changes the colours of the whole interface and the light box behind the screens. Both are calculated from the
  // song's id and base colour.
  static void SelectSong(int id, Color baseColor);
  static void SelectBox(const LightBox& box);
  static const LightBox& SelectedBox();
  static const Papers& CurrentPapers() { return *SelectedBox().papers; }

  static Color ColorOf(Ink ink);
  static Color Ground();                                        // the darkest colour, for backgrounds
  static Color Sheet(const Papers& papers = CurrentPapers());   // for cards and rows
  static Color Raised(const Papers& papers = CurrentPapers());  // for buttons
  static Color Off();                                           // for disabled buttons

  struct Type {
    Ref<Font> font;
    float size = 0, lineHeight = 0, letterSpacing = 0;
  };
  static const Type& TypeOf(TextRole role);
};

}  // namespace lumaro
