/*
 * Holds the light box of the selected song, whose papers colour the interface, and the fonts of
 * the text styles. Both live in Single objects that the static functions of Theme read. SelectSong
 * makes a box and hands it to SelectBox, which stores it and then tells the IThemed widgets. They
 * are also told when the localised fonts change, because that alters texts without a new song.
 */
#include "game/ui/widgets/Theme.h"

#include "art/Covers.h"
#include "engine/Single.h"
#include "engine/assets/Resources.h"
#include "engine/assets/SceneManager.h"
#include "engine/ui/Font.h"
#include "engine/ui/Label.h"
#include "engine/ui/text/Markup.h"
#include "game/text/LocalisedFonts.h"

namespace lumaro {

namespace {

void TellWidgets() {
  for (IThemed* widget : FindComponents<IThemed>()) widget->OnThemeChanged();
}

struct State {
  LightBox box = LightBox::FromSeed(41, PapersNamed("dusk"));  // used when no song is selected
  std::optional<int> song;
  State() { LocalisedFonts::Changed().Add(&TellWidgets); }
};

// Prefers the font in the resources and reads the file only if they have none. The result can be
// null, which Typefaces handles.
Ref<Font> Load(const char* name, const char* path) {
  Ref<Font> font = Resources::Load<Font>(Concat("fonts/", name));
  if (!font) font = Font::FromFile(path);
  // The rules for fonts in the content use these names.
  if (font) Resources::Provide(Concat("Managed/fonts/", name), font);
  return font;
}

// Other fonts provide the letters that these fonts lack.
struct Typefaces {
  Ref<Font> display =
      Load("LeagueSpartan-ExtraBold", "/usr/share/fonts/opentype/league-spartan/LeagueSpartan-ExtraBold.otf");
  Ref<Font> extraBold = Load("Manrope-ExtraBold", "/usr/share/fonts/truetype/manrope/Manrope-ExtraBold.ttf");
  Ref<Font> semiBold = Load("Manrope-SemiBold", "/usr/share/fonts/truetype/manrope/Manrope-SemiBold.ttf");
  Ref<Font> bold = Load("Manrope-Bold", "/usr/share/fonts/truetype/manrope/Manrope-Bold.ttf");
  std::vector<Theme::Type> types;

  Typefaces() {
    // This has to come first: display is dereferenced right below, and types copies these
    // references.
    for (Ref<Font>* font : {&display, &extraBold, &semiBold, &bold})
      if (!*font) *font = Label::DefaultTypeface();  // if a font is missing, the default font still shows all texts
    display->fallbacks.push_back(extraBold);
    for (const char* path : {"/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf",
                             "/usr/share/fonts/truetype/droid/DroidSansFallbackFull.ttf"})
      if (Ref<Font> font = Font::FromFile(path)) Font::GlobalFallbacks().push_back(font);
    Label::SetDefaultTypeface(semiBold);
    Markup::DefineStyle("Link", {.color = light::kLamp, .bold = true});
    // In the order of TextRole, because TypeOf uses the role as an index: Tab is number 12 and
    // gets the last entry, bold at 34.
    types = {{display, 240, 0.92f, -0.01f}, {display, 148, 0.92f, -0.01f}, {display, 112, 0.92f, -0.01f},
             {display, 92, 0.92f, -0.01f},  {display, 64, 0.92f, -0.01f},  {display, 72, 0.92f, -0.01f},
             {extraBold, 48, 1.35f, 0},     {extraBold, 44, 1.2f, 0},      {semiBold, 42, 1.35f, 0},
             {semiBold, 36, 1.35f, 0},      {extraBold, 38, 1.35f, 0},     {extraBold, 28, 1.35f, 0},
             {bold, 34, 1.35f, 0}};
  }
};

}  // namespace

const LightBox& Theme::SelectedBox() { return Single<State>().box; }
void Theme::SelectSong(int id, Color baseColor) {
  const Papers& papers = PapersOf(baseColor);
  // Selecting the same song again costs nothing, unless its base colour now leads to other papers.
  // Papers are compared by address. After a direct SelectBox, song is empty, so the next call
  // always goes through.
  if (Single<State>().song == id && &CurrentPapers() == &papers) return;
  SelectBox(CoverOfSong(id, papers));
  // Has to follow SelectBox, which clears the song.
  Single<State>().song = id;
}
// The box is stored before the widgets are told, so that they find the new papers when they ask
// for colours.
void Theme::SelectBox(const LightBox& box) {
  Single<State>().song.reset();
  Single<State>().box = box;
  TellWidgets();
}

// Dark comes from the current papers and changes with the song, so a widget that uses it has to
// ask again in OnThemeChanged.
Color Theme::ColorOf(Ink ink) {
  auto chalk = [](float alpha) { return Color{light::kChalk.r, light::kChalk.g, light::kChalk.b, alpha}; };
  switch (ink) {
    case Ink::Chalk: return chalk(1);
    case Ink::Soft: return chalk(0.72f);
    case Ink::Faint: return chalk(0.42f);
    case Ink::Dark: return CurrentPapers()[0];
    case Ink::Lamp: return light::kLamp;
    case Ink::Core: return light::kLampCore;
    case Ink::Moon: return light::kMoon;
    case Ink::Good: return light::kGood;
    case Ink::Bad: return light::kBad;
    case Ink::Radiant: return Rgb(0xffe7a0);
    case Ink::Warm: return Rgb(0xf2a766);
    case Ink::Dim: return Rgb(0xa79fb8);
    case Ink::Own: return {1, 1, 1, 1};
  }
  return chalk(1);
}

Color Theme::Ground() { return CurrentPapers()[0]; }
Color Theme::Sheet(const Papers& papers) { return Mixed(papers[0], papers[1], 0.72f); }
Color Theme::Raised(const Papers& papers) { return Mixed(papers[1], papers[2], 0.46f); }
Color Theme::Off() { return Mixed(CurrentPapers()[2], CurrentPapers()[1], 0.6f); }

// With at(), a role without an entry in types throws instead of reading past the end.
const Theme::Type& Theme::TypeOf(TextRole role) { return Single<Typefaces>().types.at(static_cast<std::size_t>(role)); }

}  // namespace lumaro
