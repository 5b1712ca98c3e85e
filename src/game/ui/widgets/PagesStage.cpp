/*
 * Registers stages that show whole screens made of widgets and filled with sample content. Most
 * screens are JSON templates, which Open reads, places under the stage's canvas and checks for
 * problems. The list is built in code instead, from a table of songs, and is then dragged to check
 * that it scrolls. Each stage selects its theme before it creates a page, and UseWidgets has to
 * run before the first widget is created.
 */
#include "art/LightBox.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/render/Texture2D.h"
#include "engine/stage/Stage.h"
#include "engine/ui/LinearLayoutGroup.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "game/ui/Widgets.h"
#include "game/ui/testing/WidgetStages.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/SongRow.h"
#include "game/ui/widgets/Tab.h"

namespace lumaro {

namespace {

// Screens as templates: a page, its content and tabs.
constexpr const char* kTitle = R"({"use": "widgets/KeyPage", "children": [{"at": "Frame/Page", "children": [
    {"use": "widgets/Gap"},
    {"use": "widgets/Line", "set": {"HorizontalLayoutGroup": {"alignment": [0.5, 0.5]}}, "children": [
      {"name": "Progress", "use": "widgets/Progress", "set": {"ProgressBar": {"value": 0.62}, "LayoutElement": {"preferredWidth": 620, "flexibleWidth": 0}}}]},
    {"name": "Doing", "use": "widgets/SmallText", "set": {"SwayText": {"text": "Cutting paper for 24 songs", "alignment": "Center"}, "Words": {"ink": "Soft"}}}]}]})";

// The children go to two places: the content to Frame/Page and the tabs to Frame, so the tabs are
// not part of the page's content. One tab is chosen and another has a waiting text, which shows
// these looks beside plain tabs.
constexpr const char* kHome = R"({"use": "widgets/PlacePage", "children": [
    {"at": "Frame/Page", "children": [
      {"use": "widgets/Line", "children": [
        {"name": "Avatar", "use": "widgets/Avatar"}, {"use": "widgets/SmallText", "set": {"SwayText": {"text": "Ilka"}}}, {"use": "widgets/Gap"},
        {"use": "widgets/CoinChip", "set": {"Face": {"text": "12,480"}}}, {"use": "widgets/GemChip", "set": {"Face": {"text": "85"}}}]},
      {"use": "widgets/Gap"},
      {"name": "Title", "use": "widgets/HeroText", "set": {"SwayText": {"text": "Kites over Velmora"}}},
      {"use": "widgets/Line", "children": [
        {"use": "widgets/LabelText", "set": {"SwayText": {"text": "Odd Harbour Six"}, "Words": {"ink": "Soft"}}}, {"use": "widgets/Gap"},
        {"use": "widgets/Level", "set": {"LevelBars": {"level": 2}}}, {"use": "widgets/SmallText", "set": {"SwayText": {"text": "Hard"}}}]},
      {"use": "widgets/Line", "children": [
        {"use": "widgets/Grade", "set": {"GradeLight": {"grade": 3}}},
        {"use": "widgets/Column", "children": [{"use": "widgets/LabelText", "set": {"SwayText": {"text": "Lantern"}}},
          {"use": "widgets/SmallText", "set": {"SwayText": {"text": "Best 812,440"}, "Words": {"ink": "Soft"}}}]},
        {"use": "widgets/Gap"},
        {"use": "widgets/RoundButton", "set": {"Face": {"sign": "Previous"}}}, {"use": "widgets/RoundButton", "set": {"Face": {"sign": "Next"}}}]},
      {"name": "Play", "use": "widgets/MainButton", "set": {"Face": {"text": "Play", "sign": "Play"}}}]},
    {"at": "Frame", "children": [{"use": "widgets/Tabs", "children": [
      {"use": "widgets/Tab", "set": {"Face": {"text": "Shop", "sign": "Shop"}}}, {"use": "widgets/Tab", "set": {"Face": {"text": "Songs", "sign": "Songs"}}},
      {"use": "widgets/Tab", "set": {"Face": {"text": "Play", "sign": "Lamp"}, "Tab": {"chosen": true}}},
      {"use": "widgets/Tab", "set": {"Face": {"text": "Events", "sign": "Flag"}, "Tab": {"waiting": "2"}}},
      {"use": "widgets/Tab", "set": {"Face": {"text": "Friends", "sign": "People"}}}]}]}]})";

// The five judgements add up to the 367 notes in ofAll (312 + 41 + 9 + 3 + 2), so a changed count
// needs a change in another row or in all of them. Dim and Miss are below 2 % and therefore show
// the smallest filling of JudgementRow. The dial's 0.86 lies past four of its five marks.
constexpr const char* kResults = R"({"use": "widgets/MomentPage", "children": [{"at": "Frame/Page", "children": [
    {"use": "widgets/Line", "set": {"HorizontalLayoutGroup": {"alignment": [0.5, 0.5]}}, "children": [
      {"name": "Score", "use": "widgets/ScoreDisc", "set": {"Face": {"text": "853,660", "detail": "New best"}, "Dial": {"value": 0.86, "marks": [0.2, 0.4, 0.6, 0.8, 0.95]}}}]},
    {"name": "Grade", "use": "widgets/HeroText", "set": {"SwayText": {"text": "Beacon", "alignment": "Center"}}},
    {"name": "Song", "use": "widgets/LabelText", "set": {"SwayText": {"text": "Kites over Velmora", "alignment": "Center"}, "Words": {"ink": "Soft"}}},
    {"name": "Rewards", "use": "widgets/Line", "set": {"HorizontalLayoutGroup": {"alignment": [0.5, 0.5], "spacing": 16}}, "children": [
      {"use": "widgets/CoinChip", "set": {"Face": {"text": "+240"}}}, {"use": "widgets/StarChip", "set": {"Face": {"text": "+3"}}},
      {"use": "widgets/SeasonChip", "set": {"Face": {"text": "+60 season"}}}]},
    {"use": "widgets/Gap"},
    {"name": "Notes", "use": "widgets/Sheet", "set": {"VerticalLayoutGroup": {"spacing": 50}}, "children": [
      {"use": "widgets/Judgement", "set": {"Face": {"text": "Radiant"}, "JudgementRow": {"kind": "Radiant", "count": 312, "ofAll": 367}}},
      {"use": "widgets/Judgement", "set": {"Face": {"text": "Bright"}, "JudgementRow": {"kind": "Bright", "count": 41, "ofAll": 367}}},
      {"use": "widgets/Judgement", "set": {"Face": {"text": "Warm"}, "JudgementRow": {"kind": "Warm", "count": 9, "ofAll": 367}}},
      {"use": "widgets/Judgement", "set": {"Face": {"text": "Dim"}, "JudgementRow": {"kind": "Dim", "count": 3, "ofAll": 367}}},
      {"use": "widgets/Judgement", "set": {"Face": {"text": "Miss"}, "JudgementRow": {"kind": "Miss", "count": 2, "ofAll": 367}}},
      {"use": "widgets/Divider"},
      {"use": "widgets/Line", "children": [{"use": "widgets/LabelText", "set": {"SwayText": {"text": "Longest streak"}, "Words": {"ink": "Soft"}}},
        {"use": "widgets/Gap"}, {"use": "widgets/LabelText", "set": {"SwayText": {"text": "188"}}}]}]},
    {"use": "widgets/Gap"},
    {"use": "widgets/Line", "children": [{"name": "Again", "use": "widgets/RoundButton", "set": {"Face": {"sign": "Again"}}},
      {"name": "Button_Continue", "use": "widgets/MainButton", "set": {"Face": {"text": "Continue"}, "LayoutElement": {"flexibleWidth": 1}}}]}]}]})";

// The buttons use three different widgets, so the main, paper and quiet looks can be compared one
// below the other.
constexpr const char* kPause = R"({"use": "widgets/OverlayPage", "children": [{"at": "Frame/Page", "children": [
    {"use": "widgets/Gap"},
    {"use": "widgets/HeroText", "set": {"SwayText": {"text": "Paused", "alignment": "Center"}}},
    {"name": "Song", "use": "widgets/LabelText", "set": {"SwayText": {"text": "Kites over Velmora", "alignment": "Center"}, "Words": {"ink": "Soft"}}},
    {"name": "Resume", "use": "widgets/MainButton", "set": {"Face": {"text": "Resume", "sign": "Play"}}},
    {"name": "Restart", "use": "widgets/PaperButton", "set": {"Face": {"text": "Restart", "sign": "Again"}}},
    {"name": "Quit", "use": "widgets/QuietButton", "set": {"Face": {"text": "Leave the song"}}},
    {"use": "widgets/SmallText", "set": {"SwayText": {"text": "The music starts two seconds earlier", "alignment": "Center"}, "Words": {"ink": "Soft"}}},
    {"use": "widgets/Gap"}]}]})";

// The title, sign and detail belong to the dialog's own Face, while the song and the buttons are
// added at two places in its sheet. Art gets no picture here, because the stage paints the cover
// in code and sets it afterwards.
constexpr const char* kDialog = R"({"use": "widgets/Dialog", "set": {"Face": {"text": "Open this box?", "sign": "Lock",
      "detail": "“Red Kelp Parade” by Sundry Foxes joins your songs for good."}}, "children": [
    {"at": "Sheet/Content", "children": [{"use": "widgets/Line", "set": {"HorizontalLayoutGroup": {"spacing": 32}}, "children": [
      {"name": "Art", "use": "widgets/Art"}, {"use": "widgets/Column", "children": [
        {"use": "widgets/LabelText", "set": {"SwayText": {"text": "Red Kelp Parade"}}},
        {"use": "widgets/Line", "set": {"HorizontalLayoutGroup": {"spacing": 16}}, "children": [{"use": "widgets/Level", "set": {"LevelBars": {"level": 1}}},
          {"use": "widgets/SmallText", "set": {"SwayText": {"text": "Normal"}, "Words": {"ink": "Soft"}}}]},
        {"use": "widgets/SmallText", "set": {"SwayText": {"text": "2 h 14 min left"}, "Words": {"ink": "Soft"}}}]}]}]},
    {"at": "Sheet/Buttons", "children": [
      {"name": "Buy", "use": "widgets/MainButton", "set": {"Face": {"text": "1,200", "sign": "Coin"}}},
      {"name": "Close", "use": "widgets/QuietButton", "set": {"Face": {"text": "Not now"}}}]}]})";

// Returns the root object of the new page, so that a caller can add what the template text does
// not hold, such as a painted cover. Each call adds another page under the same canvas and leaves
// the earlier ones in place.
SceneObject* Open(Stage& stage, const char* text) {
  UseWidgets();
  std::vector<TemplateProblem> problems;
  SceneObject* page = Instantiate(*ObjectTemplate::Read(text, "page", problems), stage.Canvas()->Transform());
  // The problems are logged one by one with their line in the template, since the expectation
  // below only tells whether there were any.
  for (const TemplateProblem& problem : problems) Logger::WarnCh("Stage", Concat(problem.line, ": ", problem.message));
  // The lambda holds a copy of the answer and not a reference to the list, which ends with this
  // function. The check therefore stays valid even if it runs later.
  stage.Expect("the template has no mistakes", [fine = problems.empty()] { return fine; });
  stage.Wait(0.8f);
  return page;
}

// Shared by the stages whose texts name "Kites over Velmora". The seed and the papers are the same
// as in that song's row in the list stage, so change them together.
void SelectKites() {
  Theme::SelectBox(LightBox::FromSeed(
      3, PapersNamed("lagoon"),
      {.roof = LightBox::Roof::Petal, .ground = LightBox::Ground::Dunes, .figure = LightBox::Figure::Kites}));
}

const AddStage title("page title", [](Stage& stage) {
  Theme::SelectBox(LightBox::FromSeed(
      41, PapersNamed("ember"),
      {.roof = LightBox::Roof::Petal, .ground = LightBox::Ground::Waves, .figure = LightBox::Figure::Boat}));
  Open(stage, kTitle);
});
const AddStage home("page home", [](Stage& stage) {
  SelectKites();
  Open(stage, kHome);
  // The theme changes while the page stays open, so its widgets have to take the new colours
  // without being created again. The index 3 takes the fourth entry, so the row must have at least
  // four.
  stage.Step("another song", [] { Theme::SelectSong(16, PapersNamed("saffron")[3]); });
});
const AddStage results("page results", [](Stage& stage) {
  SelectKites();
  Open(stage, kResults);
});
const AddStage pause("page pause", [](Stage& stage) {
  SelectKites();
  // The home page is opened first, as the screen behind the pause page. Both become children of
  // the same canvas, so the order of these two calls is also their order there.
  Open(stage, kHome);
  Open(stage, kPause);
});
const AddStage dialog("page dialog", [](Stage& stage) {
  Theme::SelectSong(16, PapersNamed("saffron")[3]);
  Open(stage, kHome);
  SceneObject* shown = Open(stage, kDialog);
  // The seed and the papers are those of "Red Kelp Parade" in the list stage, the song that the
  // dialog's texts name.
  const LightBox cover = LightBox::FromSeed(30, PapersNamed("reef"));
  Ref<Texture2D> art = Texture2D::Create(260, 260);
  // The copy does not check the room in the texture, so the painted size must not exceed the
  // created one: both are 260 x 260, or 67,600 pixels. Apply comes after it, when all pixels are
  // in place.
  std::ranges::copy(cover.Paint(260, 260), art->Pixels().begin());
  art->Apply();
  shown->GetComponentInChildren<RawImage>()->SetPicture(art);
});

// The same in code, for content that changes while the game runs.
const AddStage list("page list", [](Stage& stage) {
  // The colour comes from "dusk", which are also the papers of the song that is selected in the
  // list below.
  Theme::SelectSong(41, PapersNamed("dusk")[3]);
  UseWidgets();
  SceneObject* page = Widgets::Add("ListPage", stage.Canvas()->Transform());
  // The column is the first child of the object with the layout group, so ListPage must have a
  // child there. The top line, the filters and the list go into this column.
  Transform* column = page->GetComponentInChildren<VerticalLayoutGroup>()->Placement()->Child(0);
  Transform* top = Widgets::Add("Line", column)->Transform();
  Widgets::Add("TitleText", top, "Songs");
  Widgets::Add("Gap", top);
  Widgets::Add("CoinChip", top, "12,480");
  Widgets::Add("QuietRoundButton", top, "", Sign::Gear);
  Transform* filters = Widgets::Add("Line", column)->Transform();
  // One filter is on at the start. The comparison goes through std::string_view because == on two
  // plain char pointers would compare addresses and not letters.
  for (const char* filter : {"All 24", "New", "Unlit", "Hard", "Favourites"})
    Widgets::Add("FilterChip", filters, filter)->GetComponent<Toggle>()->SetIsOn(std::string_view(filter) == "All 24");
  auto* view = Widgets::Add("List", column)->GetComponent<ScrollView>();
  // The grade also carries the state of a song: -1 means locked, 0 means new, and a higher number
  // is the grade itself. "Lanterns for Ibbet" with 0 is marked as new, and "Fernweather" with -1
  // is locked. The last song has a very long title and artist, to show how a row copes with them.
  const struct {
    const char *title, *artist, *papers;
    int seed, level, grade;
  } songs[] = {
      {"Kites over Velmora", "Odd Harbour Six", "lagoon", 3, 2, 3},
      {"Hush, Small Volcano", "Juno Varrick-Oke", "ember", 31, 1, 5},
      {"Nine Moths to Quill", "The Pocket Tides", "dusk", 8, 3, 4},
      {"Saltglass Waltz", "Mirelle Tozk", "glacier", 12, 1, 2},
      {"Brass Owl Holiday", "Kasimir Dune Choir", "saffron", 16, 2, 1},
      {"Lanterns for Ibbet", "Wenna Orrel", "orchid", 9, 3, 0},
      {"Fernweather", "Tollgate & Daughters", "moss", 14, 2, -1},
      {"Red Kelp Parade", "Sundry Foxes", "reef", 30, 1, -1},
      {"Tin Harbour Reel", "Oda Quenby", "clay", 43, 1, 2},
      {"The Lighthouse Keeper's Second Cousin Twice Removed", "Somebody with a very long name indeed", "rain", 50, 3,
       5}};
  for (auto& each : songs) {
    SceneObject* object = Widgets::Add("SongRow", view->content, each.title);
    object->GetComponent<Face>()->SetDetail(each.artist);
    auto* row = object->GetComponent<SongRow>();
    row->SetLevel(each.level);
    // A locked song's -1 becomes 0 here, so the row never gets a negative grade. SetNew looks at
    // the unchanged value, so a locked song is not marked as new.
    row->SetGrade(std::max(each.grade, 0));
    row->SetNew(each.grade == 0);
    row->SetLockText("Case");
    // Locked is tested first and would win over the selection. The seed 8 appears once in the
    // table, so exactly one row is selected.
    row->SetState(each.grade < 0   ? SongRow::State::Locked
                  : each.seed == 8 ? SongRow::State::Selected
                                   : SongRow::State::Normal);
    LightBox cover = LightBox::FromSeed(each.seed, PapersNamed(each.papers));
    // This has to happen before Paint, so that the cover of a locked song is painted with no lit
    // sheets.
    if (each.grade < 0) cover.litSheets = 0;
    // Each row needs a texture of its own; a shared one would leave the last song's cover in all
    // rows.
    Ref<Texture2D> art = Texture2D::Create(136, 136);
    std::ranges::copy(cover.Paint(136, 136), art->Pixels().begin());
    art->Apply();
    row->Art()->SetPicture(art);
  }
  // The tabs go to the column's parent and not into the column, so they stay outside the list and
  // do not scroll with the songs.
  Transform* tabs = Widgets::Add("Tabs", column->Parent())->Transform();
  // Only the first entry names std::pair, and the compiler takes the type of the whole list from
  // it. Without it the plain braces would have no type. The sign then decides which tab is chosen.
  for (auto [text, sign] :
       {std::pair{"Shop", Sign::Shop},
        {"Songs", Sign::Songs},
        {"Play", Sign::Lamp},
        {"Events", Sign::Flag},
        {"Friends", Sign::People}})
    Widgets::Add("Tab", tabs, text, sign)->GetComponent<Tab>()->SetChosen(sign == Sign::Songs);
  stage.Wait(0.8f);
  // The songs must be higher than the visible part of the list, or the drag has nothing to move.
  // Removing rows from the table can therefore make the next check fail.
  stage.Drag(view->Owner(), {0, 250});
  // The lambda copies the pointer, so it does not depend on this function's variables, but the
  // list itself must still exist when the check runs.
  stage.Expect("the list has moved", [=] { return view->NormalizedPosition().y < 0.95f; });
  stage.Wait(1);
});

}  // namespace

}  // namespace lumaro
