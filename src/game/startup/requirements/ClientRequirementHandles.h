#pragma once
#include "logic/requirements/Requirements.h"
#include "model/config/requirements.fwd.h"

namespace lumaro {

class FtueTaggedUis;
class ScreenManager;

// The base of handles that only return true or false.
template <class TItem>
class ClientRequirementHandle : public logic::RequirementItemHandle<TItem> {
 public:
  virtual bool IsMet(const TItem& item) = 0;
  void ProcessRequirement(logic::RequirementContext& context, TItem& item) final {
    if (!IsMet(item)) context.MarkFailed(item);
  }
};

// The game no longer has this kind of account.
class RequireGkidLoginHandle final : public ClientRequirementHandle<config::RequireGkidLogin> {
  bool IsMet(const config::RequireGkidLogin&) override { return false; }
};

// Checks the current song; never met in the menus.
class RequireBeatmapHasInteractionTypeHandle final
    : public ClientRequirementHandle<config::RequireBeatmapHasInteractionType> {
  bool IsMet(const config::RequireBeatmapHasInteractionType& item) override;
};

class RequireActiveLanguageHandle final : public ClientRequirementHandle<config::RequireActiveLanguage> {
  bool IsMet(const config::RequireActiveLanguage& item) override;
};

// Met while the player opens a box that contains cards. If the item names cards, the box must contain one of them.
class RequireCardsInGachaBoxHandle final : public ClientRequirementHandle<config::RequireCardsInGachaBox> {
  bool IsMet(const config::RequireCardsInGachaBox& item) override;
  Inject<ScreenManager> screenManager;
};

// Met when all of the named UI elements are visible.
class RequireTaggedUIHandle final : public ClientRequirementHandle<config::RequireTaggedUI> {
  bool IsMet(const config::RequireTaggedUI& item) override;
  Inject<FtueTaggedUis> taggedUis;
};

class RequireAppStartupTypeHandle final : public ClientRequirementHandle<config::RequireAppStartupType> {
  bool IsMet(const config::RequireAppStartupType& item) override;
};

}  // namespace lumaro
