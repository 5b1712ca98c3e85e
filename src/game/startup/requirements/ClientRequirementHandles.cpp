#include "game/startup/requirements/ClientRequirementHandles.h"

#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/config/AppConfig.h"
#include "game/frontend/rewards/boxes/opening/OpenCaseFlow.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/text/Lang.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/IFtueTaggableUi.h"
#include "logic/beatmaps/InteractionDataExtensions.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "model/sharedlang.h"

namespace lumaro {

static constexpr double kSameMoment = 0.05f;  // seconds

static bool HasDualTap(const std::vector<Ref<Interaction>>& notes) {
  auto together = [](const Ref<Interaction>& a, const Ref<Interaction>& b) {
    return std::abs(b->UnmodifiedHitZoneStartTime() - a->UnmodifiedHitZoneStartTime()) < kSameMoment;
  };
  return std::ranges::adjacent_find(notes, together) != notes.end();
}

static bool IsDiagonalFlick(const Ref<Interaction>& note) {
  return note->HasFlick() && note->Info().Data &&
         logic::GetFlickDirection(*note->Info().Data) > config::FlickDirection::Right;
}

bool RequireBeatmapHasInteractionTypeHandle::IsMet(const config::RequireBeatmapHasInteractionType& item) {
  auto* controller =
      DiSceneContext::Exists()
          ? (*DiSceneContext::Current)->Container()->Resolve<GameInteractionController>()
          : nullptr;
  if (!controller) return false;
  const std::vector<Ref<Interaction>>& notes = controller->Interactions();
  auto isOfType = [&item](const Ref<Interaction>& note) {
    return note->Info().InteractionType == item.InteractionType;
  };
  return (item.requiresDualTap && HasDualTap(notes)) ||
         (item.requiresDiagonalFlick && std::ranges::any_of(notes, IsDiagonalFlick)) ||
         (item.InteractionType != config::GameInteractionType::Tap && std::ranges::any_of(notes, isOfType));
}

bool RequireCardsInGachaBoxHandle::IsMet(const config::RequireCardsInGachaBox& item) {
  const auto flow = screenManager->Container().GetScreen<OpenCaseFlow>();
  if (!flow || (flow->State() != ScreenState::Active && flow->State() != ScreenState::TransitioningIn)) return false;
  if (!flow->CurrentBox() || !flow->CurrentBox()->HasCardRewards()) return false;
  const auto& options = flow->CurrentBox()->GachaBox()->cardSelection->cardOptions;
  if (options.empty()) return false;
  if (item.hasOption == (options.size() > 1 ? config::YesNoAny::No : config::YesNoAny::Yes)) return false;
  for (const auto& option : options)
    if (std::ranges::count(item.cards_id, option.card_id) > 0) return true;
  return item.cards_id.empty();
}

bool RequireActiveLanguageHandle::IsMet(const config::RequireActiveLanguage& item) {
  auto isRead = [](const sharedlang::LanguageConfig* language) { return language && language->id == Lang::Language(); };
  return std::ranges::none_of(item.ExcludedLanguages(), isRead) && std::ranges::any_of(item.ActiveLanguages(), isRead);
}

bool RequireTaggedUIHandle::IsMet(const config::RequireTaggedUI& item) {
  return std::ranges::all_of(item.requiredTriggerables_id, [this](const std::string& id) {
    if (id.empty()) return true;
    const IFtueTaggableUi* element = taggedUis->FindLastActiveElementById(id);
    return element && element->FtueTaggableGameObject() && element->FtueTaggableGameObject()->ActiveInHierarchy();
  });
}

bool RequireAppStartupTypeHandle::IsMet(const config::RequireAppStartupType& item) {
  const bool isThisType =
      AppProfile::GetStartUpTypeFromConfig(static_cast<std::uint8_t>(item.AppStartUpType)) == AppConfig::AppStartup();
  return isThisType ? !item.MustNotBeThisType : !item.MustBeThisType;
}

}  // namespace lumaro
