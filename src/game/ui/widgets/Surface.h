#pragma once
#include "engine/ui/Graphic.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

// The kinds of surfaces in the interface. Lamps are surfaces that glow.
enum class Paper {
  None,     // draws nothing
  Ground,   // the background of a screen, lighter at the top
  Sheet,    // a card with content
  Raised,   // a button or a message
  Pressed,  // a touched button
  Off,      // a disabled button
  Quiet,    // only an outline, for less important buttons
  Price,    // light paper without a glow, for what is for sale
  Row,
  SelectedRow,
  LockedRow,
  Chip,         // a small background, for example for a currency
  ChosenChip,   // a selected filter
  Lamp,         // the main button of a screen
  PressedLamp,  // the touched main button
  Badge,
  GoodBadge,
  Field,
  FocusedField,
  Bar,
  BarFill,
  LampFill,   // the filled part of a slider
  Knob,       // the knob of a switch that is off
  Groove,     // the background of a switch that is off
  LitGroove,  // the background of a switch that is on
  Tabs,
  Divider,    // a thin line between rows
  Scrim,      // covers a light box, so that text in front of it is readable
  Fade,       // covers the end of a list that continues below
  SheetFade,  // the same for a list on a sheet
  Dimmer      // covers the screen behind a dialog
};

// Draws a surface with its edge, shadow and glow. Its colours are those of the selected song, unless the template gives
// it others, or it lies below an OwnPapers.
class Surface final : public Graphic, public IThemed {
 public:
  Paper Kind() const { return kind; }
  void SetKind(Paper kind);
  void LightUp();  // makes a lamp brighter for a moment

  void OnThemeChanged() override { MarkVerticesDirty(); }
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  const Papers& Colours() const;
  float Glow() const { return glow; }
  void SetGlow(float share);
  Paper kind = Paper::Sheet;
  std::string papers;  // the name of a row of colours
  float radius = -1;   // the default of this kind
  float glow = 1;

 public:
  using Authored = Fields<Graphic, &Surface::kind, &Surface::papers, &Surface::radius>;
};

}  // namespace lumaro
