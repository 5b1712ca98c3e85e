#include "art/LightBox.h"
#include "engine/input/Keyboard.h"
#include "engine/render/Texture2D.h"
#include "engine/stage/Stage.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/LinearLayoutGroup.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Slider.h"
#include "game/ui/Widgets.h"
#include "game/ui/testing/WidgetStages.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/GradeLight.h"
#include "game/ui/widgets/LevelBars.h"
#include "game/ui/widgets/PressLook.h"
#include "game/ui/widgets/Price.h"
#include "game/ui/widgets/ProgressBar.h"
#include "game/ui/widgets/SongRow.h"
#include "game/ui/widgets/Switch.h"
#include "game/ui/widgets/UIButton.h"
#include "game/ui/widgets/Words.h"

namespace lumaro {

namespace {

Transform* AddLine(Stage& stage, Transform* column) {
  auto* line = stage.Add<HorizontalLayoutGroup>("line", column);
  line->SetSpacing(14);
  line->SetAlignment({0, 0.5f});
  return line->Placement();
}

Ref<Texture> PaintCover(int seed, std::string_view papers, int litSheets = 5) {
  constexpr int kSide = 136;
  LightBox box = LightBox::FromSeed(seed, PapersNamed(papers));
  box.litSheets = litSheets;
  Ref<Texture2D> cover = Texture2D::Create(kSide, kSide);
  std::ranges::copy(box.Paint(kSide, kSide), cover->Pixels().begin());
  cover->Apply();
  return cover;
}

Transform* AddPage(Stage& stage) {
  UseWidgets();
  Transform* ground = Widgets::Add("Ground", stage.Canvas()->Transform())->Transform();
  auto* column = stage.Add<VerticalLayoutGroup>("page", ground);
  auto* rect = As<RectTransform>(column->Placement());
  rect->SetAnchorMin({0, 0});
  rect->SetAnchorMax({1, 1});
  rect->SetSizeDelta({0, 0});
  column->SetBorder({48, 48, 60, 40});
  column->SetSpacing(30);
  column->SetExpand(/*width=*/true, /*height=*/false);
  return column->Placement();
}

const AddStage buttons("theme buttons", [](Stage& stage) {
  Transform* page = AddPage(stage);
  auto heading = [&](const char* text) {
    Widgets::Add("SmallText", page, text)->GetComponent<Words>()->SetInk(Ink::Soft);
  };
  heading("Button: lit, the one main action · pressed · off");
  Transform* line = AddLine(stage, page);
  SceneObject* play = Widgets::Add("LitButton", line, "Play", Sign::Play);
  SceneObject* held = Widgets::Add("LitButton", line, "Play", Sign::Play);
  Widgets::Add("LitButton", line, "Play", Sign::Play)->GetComponent<UIButton>()->SetInteractable(false);
  heading("Paper · pressed · off · quiet · destructive");
  line = AddLine(stage, page);
  Widgets::Add("PaperButton", line, "Restart");
  Widgets::Add("PaperButton", line, "Restart")->GetComponent<UIButton>()->SetInteractable(false);
  line = AddLine(stage, page);
  Widgets::Add("QuietButton", line, "Not now");
  Widgets::Add("DestructiveButton", line, "Delete");
  Widgets::Add("RoundButton", line, "", Sign::Next);
  Widgets::Add("QuietRoundButton", line, "", Sign::Gear);
  heading("Price: normal · on offer · too dear");
  line = AddLine(stage, page);
  Widgets::Add("PriceButton", line, "1,200");
  Widgets::Add("PriceButton", line, "60", Sign::Gem)->GetComponent<Price>()->SetOffer("90", "−30%");
  Widgets::Add("PriceButton", line, "4,500")->GetComponent<Price>()->SetTooDear(true);
  Widgets::Add("MainButton", page, "Continue");
  heading("Switch: off · on · disabled");
  line = AddLine(stage, page);
  auto* off = Widgets::Add("Switch", line)->GetComponent<Switch>();
  Widgets::Add("Switch", line)->GetComponent<Switch>()->SetIsOn(true);
  auto* disabled = Widgets::Add("Switch", line)->GetComponent<Switch>();
  disabled->SetInteractable(false);
  Widgets::Add("Slider", line)->GetComponent<Slider>()->SetValue(0.62f);
  auto* field = Widgets::Add("Field", page, "Your name")->GetComponent<InputField>();
  auto* choice = Widgets::Add("Choice", page)->GetComponent<Dropdown>();
  choice->options = {"English", "Deutsch", "日本語", "العربية"};
  choice->RefreshShownValue();

  auto clicks = std::make_shared<int>(0);
  play->GetComponent<UIButton>()->AddListener({play, [clicks] { ++*clicks; }});
  stage.Wait(0.1f);
  stage.Tap(play);
  stage.Expect("the lit button was pressed", [=] { return *clicks == 1; });
  stage.Tap(*off);
  stage.Expect("the switch is on", [=] { return off->IsOn(); });
  stage.Tap(*disabled);
  stage.Expect("a disabled one stays off", [=] { return !disabled->IsOn(); });
  stage.Tap(*field);
  stage.Step("a name is typed", [] { Keyboard::TellWritten("Ilka of the Moths"); });
  stage.Expect("it is in the field", [=] { return field->Text() == "Ilka of the Moths"; });
  stage.Step("hold a button", [=] {
    PointerEvent event;
    held->GetComponent<PressLook>()->OnPointerEnter(event);
    held->GetComponent<PressLook>()->OnPointerDown(event);
  });
  stage.Wait(0.2f);
  stage.Expect("it gives way", [=] { return held->Transform()->LocalScale().x < 1; });
  stage.Tap(*choice);
  stage.Expect("the languages can be seen", [=] { return choice->IsOpen(); });
});

const AddStage lists("theme rows and signs", [](Stage& stage) {
  Transform* page = AddPage(stage);
  auto song = [&](const char* title, const char* artist, int seed, const char* papers, int level, int grade,
                  SongRow::State state) {
    SceneObject* row = Widgets::Add("SongRow", page, title);
    row->GetComponent<Face>()->SetDetail(artist);
    auto* shown = row->GetComponent<SongRow>();
    shown->SetLevel(level);
    shown->SetGrade(grade);
    shown->SetNew(grade == 0);
    shown->SetLockText("Case");
    shown->SetState(state);
    shown->Art()->SetPicture(PaintCover(seed, papers, state == SongRow::State::Locked ? 0 : 5));
    return shown;
  };
  SongRow* first = song("Hush, Small Volcano", "Juno Varrick-Oke", 31, "ember", 1, 5, SongRow::State::Normal);
  song("Lanterns for Ibbet", "Wenna Orrel", 9, "orchid", 3, 0, SongRow::State::Selected);
  song("Fernweather", "Tollgate & Daughters", 14, "moss", 2, 0, SongRow::State::Locked);
  SceneObject* setting = Widgets::Add("Row", page, "Vibration");
  setting->GetComponent<Face>()->SetDetail("A short pulse for every hit");
  Widgets::Add("Switch", setting->Transform())->GetComponent<Switch>()->SetIsOn(true);

  Transform* line = AddLine(stage, page);
  for (int grade = 0; grade <= 5; ++grade)
    Widgets::Add("Grade", line)->GetComponent<GradeLight>()->SetGrade(static_cast<float>(grade));
  for (int level = 1; level <= 3; ++level) Widgets::Add("Level", line)->GetComponent<LevelBars>()->SetLevel(level);
  line = AddLine(stage, page);
  Widgets::Add("CoinChip", line, "12,480");
  Widgets::Add("TimeChip", line, "2 d 4 h");
  Widgets::Add("GemChip", line, "85");
  Widgets::Add("Badge", line, "3");
  line = AddLine(stage, page);
  Widgets::Add("FilterChip", line, "All 24")->GetComponent<Toggle>()->SetIsOn(true);
  Widgets::Add("FilterChip", line, "New");
  Widgets::Add("StarChip", line, "+3");
  Widgets::Add("SeasonChip", line, "+60 season");
  Widgets::Add("Progress", page)->GetComponent<ProgressBar>()->SetValue(0.36f);
  auto* milestones = Widgets::Add("Progress", page)->GetComponent<ProgressBar>();
  milestones->SetValue(0.62f);
  milestones->SetMilestones({0.25f, 0.5f, 0.75f, 1});
  Widgets::Add("Toast", page, "Red Kelp Parade is yours");
  Widgets::Add("TroubleToast", page, "No connection. Playing offline");
  stage.Wait(0.5f);
  stage.Step("another song is chosen", [=] { first->SetState(SongRow::State::Selected); });
});

const AddStage dialog("theme dialog", [](Stage& stage) {
  Transform* page = AddPage(stage);
  Widgets::Add("HeroText", page, "Brass Owl Holiday");
  Transform* tabs = Widgets::Add("Tabs", stage.Canvas()->Transform())->Transform();
  for (auto [text, sign] :
       {std::pair{"Shop", Sign::Shop},
        {"Songs", Sign::Songs},
        {"Play", Sign::Lamp},
        {"Events", Sign::Flag},
        {"Friends", Sign::People}})
    Widgets::Add("Tab", tabs, text, sign);
  SceneObject* shown = Widgets::Add("Dialog", stage.Canvas()->Transform(), "Open this box?", Sign::Lock);
  shown->GetComponent<Face>()->SetDetail("“Red Kelp Parade” by Sundry Foxes joins your songs for good.");
  Transform* buttons = nullptr;
  for (Transform* part : shown->Transform()->Child(0)->Children())
    if (part->Name() == "Buttons") buttons = part;
  Widgets::Add("MainButton", buttons, "1,200", Sign::Coin);
  Widgets::Add("QuietButton", buttons, "Not now");
  stage.Wait(0.5f);
  stage.Step("in another song's papers", [] { Theme::SelectSong(16, PapersNamed("saffron")[3]); });
});

}  // namespace

}  // namespace lumaro
