#include "game/robot/careless/AgreementCheck.h"

#include <regex>
#include <set>

#include "engine/assets/SceneManager.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/robot/careless/Sight.h"
#include "game/robot/careless/Surroundings.h"
#include "game/text/Lang.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/lists/FlowListScroll.h"
#include "game/ui/screens/GameCanvas.h"
#include "game/ui/widgets/Gauge.h"
#include "game/ui/widgets/LevelBars.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/beatmaps.h"
#include "model/config/shop.h"
#include "model/config/songs.h"
#include "model/songconfig.h"

namespace lumaro {

namespace {

constexpr float kBarsTolerance = 0.02f;  // of a bar's length
constexpr float kNarrowest = 0.8f;       // a row's share of its list
constexpr int kBarsReach = 1;            // the number beside a bar has the same parent
constexpr int kDifficultysReach = 4;

std::string Percent(float share) { return Concat(std::lround(share * 100), " %"); }

// Calls `read` with the visible texts that belong to a piece, the nearest first, until it returns true. A text that is
// as near to another piece of the same class can belong to that one.
template <class T>
void ReadAround(const T& piece, int levels, const std::function<bool(const std::string&)>& read) {
  const Transform* around = piece.Placement()->Parent();
  for (int level = 0; level < levels && around && !around->Owner()->GetComponent<UIScreen>(); ++level) {
    const std::vector<T*> rivals = around->Owner()->GetComponentsInChildren<T>();
    if (std::ranges::count_if(rivals, [](const T* rival) { return IsSeen(*rival); }) > 1) return;
    for (const Label* label : around->Owner()->GetComponentsInChildren<Label>())
      if (IsSeen(*label) && read(label->Text())) return;
    around = around->Parent();
  }
}

void CheckBar(const Gauge& bar, std::vector<std::string>& faults) {
  static const std::regex kPartOfWhole(R"(\D*(\d+)\s*(?:/|of|von)\s*(\d+)\D*)");
  ReadAround(bar, kBarsReach, [&](const std::string& text) {
    std::smatch numbers;
    if (!std::regex_match(text, numbers, kPartOfWhole)) return false;
    const float whole = std::stof(numbers[2]);
    const float share = whole > 0 ? std::clamp(std::stof(numbers[1]) / whole, 0.0f, 1.0f) : 0;
    if (std::abs(share - bar.Value()) > kBarsTolerance)
      faults.push_back(Concat(Surroundings::PathInScreen(*bar.Placement()), " shows ", Percent(bar.Value()), ", but '",
                              text, "' is beside it"));
    return true;
  });
}

// Reads the drawn bars, because they are all that a player sees of the level. The others are faint.
int DrawnLevel(LevelBars& bars) {
  constexpr float kLit = 0.5f, kMostLevels = 3, kGap = 0.1f;
  MeshBuilder mesh;
  bars.PopulateMesh(mesh);
  const Rect area = static_cast<const RectTransform&>(*bars.Placement()).Rect();
  float litUntil = area.x;
  for (const MeshBuilder::Vertex& vertex : mesh.vertices)
    if (vertex.color.a > kLit) litUntil = std::max(litUntil, vertex.position.x);
  // A bar is narrower than its share of the area, above all on a small display, where its soft border is wide.
  return static_cast<int>(std::ceil((litUntil - area.x) / area.width * kMostLevels - kGap));
}

void CheckDifficulty(LevelBars& bars, std::vector<std::string>& faults) {
  const Ref<DiSceneContext>& scene = *DiSceneContext::Current;
  const auto* songs = scene ? scene->Container()->Resolve<songconfig::SongConfig>() : nullptr;
  if (!songs) return;
  ReadAround(bars, kDifficultysReach, [&](const std::string& text) {
    std::set<int> levels;  // a song can have several charts
    for (const config::BeatmapTemplate& beatmap : songs->Beatmaps) {
      if (!beatmap.Song() || Lang::Tran(beatmap.Song()->SongTitleLoc()) != text) continue;
      const config::BeatmapVariant* chart = logic::GetBeatmapVariant(&beatmap);
      if (chart && chart->Difficulty()) levels.insert(chart->Difficulty()->difficulty);
    }
    if (levels.empty()) return false;
    const int drawn = DrawnLevel(bars);
    if (!levels.contains(drawn))
      faults.push_back(Concat(Surroundings::PathInScreen(*bars.Placement()), " shows difficulty ", drawn, ", which '",
                              text, "' does not have"));
    return true;
  });
}

// Dialogs present rewards before they count, and coins that fly change the number. A reward that was not presented yet
// may count or not.
void CheckCounters(const CurrencyHUD& bar, std::vector<std::string>& faults) {
  const Ref<DiSceneContext>& scene = *DiSceneContext::Current;
  auto* currencies = scene ? scene->Container()->Resolve<logic::UserCurrencies>() : nullptr;
  const std::vector<GameCanvas*> canvases = FindComponents<GameCanvas>();
  const bool isBehindDialog = std::ranges::any_of(canvases, &GameCanvas::ShowingDialogs);
  if (!currencies || isBehindDialog || bar.AnimatingCurrency()) return;
  for (const Ref<CurrencyTotalizerElement>& counter : bar.Counters()) {
    if (!counter || !counter->ActiveInHierarchy()) continue;
    const auto [least, most] = std::minmax(
        {currencies->GetLastSeenValue(counter->Currency()), currencies->GetActualValue(counter->Currency())});
    if (counter->Value() < least || counter->Value() > most)
      faults.push_back(Concat(Surroundings::PathInScreen(*counter->Placement()), " shows ", counter->Value(), " ",
                              counter->Currency()->idLabel, ", but the player has ", most));
  }
}

void CheckRows(const FlowListScroll& list, std::vector<std::string>& faults) {
  if (!list.MakesRowsAsWideAsItself()) return;
  const float width = list.content->Rect().width;
  for (int i = 0; i < list.GetVisibleListItemCount(); ++i) {
    IListItem* row = list.GetVisibleItemAtIndex(i);
    if (!row || row->Area()->Rect().width >= kNarrowest * width) continue;
    faults.push_back(Concat(Surroundings::PathInScreen(*row->Area()), " fills only ",
                            Percent(row->Area()->Rect().width / width), " of its list's width"));
  }
}

}  // namespace

std::vector<std::string> AgreementCheck::Faults() {
  std::vector<std::string> faults;
  for (const Gauge* bar : FindComponents<Gauge>())
    if (IsSeen(*bar)) CheckBar(*bar, faults);
  for (LevelBars* bars : FindComponents<LevelBars>()) {
    if (!IsSeen(*bars)) continue;
    if (bars->ShowsDifficulty()) CheckDifficulty(*bars, faults);
    else if (DrawnLevel(*bars) == 0)  // even a miss has a cross
      faults.push_back(Concat(Surroundings::PathInScreen(*bars->Placement()), " shows no judgement"));
  }
  for (const CurrencyHUD* bar : FindComponents<CurrencyHUD>()) CheckCounters(*bar, faults);
  for (const FlowListScroll* list : FindComponents<FlowListScroll>())
    if (list->ActiveAndEnabled()) CheckRows(*list, faults);
  for (const RawImage* frame : FindComponents<RawImage>())
    if (!frame->Picture() && IsSeen(*frame))
      faults.push_back(Concat(Surroundings::PathInScreen(*frame->Placement()), " has no picture"));
  return faults;
}

}  // namespace lumaro
