#pragma once
#include "logic/requirements/Requirements.h"

namespace lumaro {

class FtueTaggedUis;
class ScreenManager;

// A handle that only has to say yes or no.
template <class TItem>
class ClientRequirementHandle : public logic::RequirementItemHandle<TItem> {
 public:
  virtual bool IsMet(const TItem& item) = 0;
  void ProcessRequirement(logic::RequirementContext& context, TItem& item) final {
    if (!IsMet(item)) context.MarkFailed(item);
  }
};

// That kind of account is gone.
class RequireGkidLoginHandle final : public ClientRequirementHandle<config::RequireGkidLogin> {
  bool IsMet(const config::RequireGkidLogin&) override { return false; }
};

// About the song that is being played; never met in the menus.
class RequireBeatmapHasInteractionTypeHandle final
    : public ClientRequirementHandle<config::RequireBeatmapHasInteractionType> {
  bool IsMet(const config::RequireBeatmapHasInteractionType& item) override;
};

class RequireActiveLanguageHandle final : public ClientRequirementHandle<config::RequireActiveLanguage> {
  bool IsMet(const config::RequireActiveLanguage& item) override;
};

// The box that is being opened holds cards: one of these, if any are named.
class RequireCardsInGachaBoxHandle final : public ClientRequirementHandle<config::RequireCardsInGachaBox> {
  bool IsMet(const config::RequireCardsInGachaBox& item) override;
  Inject<ScreenManager> screenManager;
};

// All of the named pieces of UI can be seen.
class RequireTaggedUIHandle final : public ClientRequirementHandle<config::RequireTaggedUI> {
  bool IsMet(const config::RequireTaggedUI& item) override;
  Inject<FtueTaggedUis> taggedUis;
};

class RequireAppStartupTypeHandle final : public ClientRequirementHandle<config::RequireAppStartupType> {
  bool IsMet(const config::RequireAppStartupType& item) override;
};

}  // namespace lumaro
