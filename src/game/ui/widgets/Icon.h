#pragma once
#include "art/Drawings.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

enum class Sign {
  None,
  Play,
  Pause,
  Again,
  Close,
  Next,
  Previous,
  Star,
  Coin,
  Gem,
  Clock,
  Lock,
  Check,
  Shop,
  Songs,
  Lamp,
  Flag,
  People,
  Gear,
  Heart,
  Search,
  Filter,
  Down,
  Plus,
  Info,
  Note,
  Box,
  Cards,
  Trophy,
  Up,
  Send,
  Bookmark,
  Leave,
  Copy,
  Ticket,
  Pass,
  Palette
};

// A small icon in one ink, or a drawing in its own colours. It can also show a row of equal icons of which the first
// ones are lit, such as the stars of a song.
class Icon final : public Graphic, public ILayoutSource, public IThemed {
 public:
  Sign Shown() const { return sign; }
  void SetShown(Sign sign);
  void SetInk(Ink ink);

  void OnThemeChanged() override { MarkVerticesDirty(); }
  AxisSize Width() const override {
    return {0, sign == Sign::None ? 0 : size * (1 + Step() * static_cast<float>(count - 1)), -1};
  }
  AxisSize Height() const override { return {0, sign == Sign::None ? 0 : size, -1}; }
  Ref<Texture> MainTexture() const override;
  void PopulateMesh(MeshBuilder& mesh) override;
  void SetSize(float units);  // the size that it requests from layout groups
  void SetLit(int number);

 private:
  Sign sign = Sign::None;
  Ink ink = Ink::Chalk;
  bool drawn = false;                   // on a button: in its own colours, unless the ink says that the button is off
  float Step() const { return 1.25f; }  // the distance between two icons, in icon sizes
  float size = 58;
  int count = 1, lit = 99;

 public:
  using Authored = Fields<Graphic, &Icon::sign, &Icon::ink, &Icon::drawn, &Icon::size, &Icon::count, &Icon::lit>;
};

// Returns the position of a sign in the texture of the label's letters. Used by graphics that draw signs together with
// other shapes.
core::Rect UvOf(Sign sign, float side, const Graphic& on);
core::Rect UvOf(Drawing drawing, float side, const Graphic& on);

}  // namespace lumaro
