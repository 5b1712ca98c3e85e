#pragma once
#include "engine/ui/Graphic.h"
#include "game/ui/theme/Theme.h"

namespace lumaro {

// Every kind of paper and lamp that screens are made of.
enum class Paper {
  None,     // only what lies on it
  Ground,   // a whole screen, lighter at the top
  Sheet,    // a card with content
  Raised,   // a button or a message on it
  Pressed,  // the same under a finger
  Off,      // cannot be pressed
  Quiet,    // only an outline: decline
  Row,
  SelectedRow,
  LockedRow,
  Chip,
  ChosenChip,  // money, time, filters
  Lamp,
  PressedLamp,  // the one main action; medals
  Badge,
  GoodBadge,
  Field,
  FocusedField,
  Bar,
  BarFill,
  LampFill,  // progress; what a slider has passed
  Knob,
  Groove,
  LitGroove,  // the disc and the ground of a switch that is off; the ground of one that is on
  Tabs,
  Divider,  // a thin line between rows
  Scrim,    // over a box of light, so that words on it can be read
  Fade,     // over the end of a list that goes on below
  Dimmer    // over a screen, below a dialog
};

// A piece of paper or light in the colours of the selected song, with its edge, shadow and glow.
class Surface final : public Graphic, public IThemed {
 public:
  Paper Kind() const { return kind; }
  void SetKind(Paper kind);
  void SetRadius(float radius);  // -1: the kind's own
  void LightUp();                // a lamp that goes on burns brighter for a moment

  void OnThemeChanged() override { MarkVerticesDirty(); }
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  float Glow() const { return glow; }
  void SetGlow(float share);
  Paper kind = Paper::Sheet;
  float radius = -1, glow = 1;

 public:
  using Authored = Fields<Graphic, &Surface::kind, &Surface::radius>;
};

}  // namespace lumaro
