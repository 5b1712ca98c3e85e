#include "game/ui/tutorials/FtueUiElements.h"

#include "game/config/AppConfig.h"
#include "game/ui/tutorials/FtueUiElement.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/requirements/GameConfigMetaLogicExtensions.h"
#include "logic/requirements/Requirements.h"
#include "model/config/game.h"

namespace lumaro {

static constexpr int kDeclaredTwice = 1701;

void FtueUiElements::OnInjected() {
  Enabled = AppProfile::HasTutorials();
  for (config::FtueUiElementTemplate& row : gameConfig->FtueUiElements) {
    if (!logic::GameConfigMetaLogicExtensions::MatchesAbGroup(*gameConfig->FtueConfig, row.abGroups)) continue;
    for (const std::string& id : row.uiElements) {
      Ptr<config::FtueUiElementTemplate>& known = templatesByElementId[id];
      if (known && AppConfig::DEBUG())
        Logger::Error(kDeclaredTwice, Concat("Ftue UI element id ", id, " is already declared in ", known->idLabel,
                                             " but we are trying to declare again in ", row.idLabel));
      known = &row;
    }
  }
  invalidated->Add({this, [this](FtueStateInvalidatedEvent) { RefreshAllElements(); }});
}

config::FtueUiElementTemplate* FtueUiElements::FindAssociatedElementTemplate(const std::string& elementId) const {
  if (elementId.empty() || !Enabled || flags->IsSkipTutorialFlagSet()) return nullptr;
  const auto* row = templatesByElementId.Find(elementId);
  return row ? row->get() : nullptr;
}

bool FtueUiElements::CanShowElementId(const std::string& elementId, bool defaultShows) const {
  const config::FtueUiElementTemplate* row = FindAssociatedElementTemplate(elementId);
  return row ? requirements->IsRequirementsMet(row->showRequirement.get()) : defaultShows;
}

void FtueUiElements::RegisterElement(FtueUiElement* element) { activeElements.emplace_back(element); }
void FtueUiElements::UnregisterElement(FtueUiElement* element) {
  std::erase(activeElements, Ref<FtueUiElement>(element));
}

FtueUiElement* FtueUiElements::FindLastActiveElementById(std::string_view id) const {
  for (auto each = activeElements.rbegin(); each != activeElements.rend(); ++each)
    if (*each && (*each)->FtueTaggableId() == id) return each->get();
  return nullptr;
}

void FtueUiElements::RefreshAllElements() {
  std::erase_if(activeElements, [](const Ref<FtueUiElement>& element) { return !element; });
  for (const Ref<FtueUiElement>& element : std::vector(activeElements.rbegin(), activeElements.rend()))
    if (element) element->Refresh();
}

}  // namespace lumaro
