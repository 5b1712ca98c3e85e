#pragma once
#include "engine/scene/Component.h"
#include "game/services/social/SocialNames.h"

namespace lumaro::logic {
class PlayerNamingUtils;
}  // namespace lumaro::logic

namespace lumaro {

class SwayText;
class UIButton;
struct AddFriendEvent;
struct SearchPlayersByNameEvent;
struct SearchPlayersByNameResultsEvent;

// The search for players by name. It asks a moment after the last letter, or at once on Enter, and only for what can be
// a name; answers to earlier questions are dropped.
class PlayerSearchElement final : public Component {
 public:
  void OnInjected() override;
  void OnUpdate() override;

 private:
  void OnTyped(const std::string& text);
  void DoSearch();
  void OnResults(const SearchPlayersByNameResultsEvent& results);
  std::string WhatIsWrongWith(const std::string& term) const;
  void ShowStatus(const std::string& text);

  Inject<config::GameConfig> gameConfig;
  Inject<logic::PlayerNamingUtils> namingUtils;
  Inject<Signal<AddFriendEvent>> addFriend;
  Inject<Signal<SearchPlayersByNameEvent>> searchPlayer;
  Inject<Signal<SearchPlayersByNameResultsEvent>> searchResults;

  Ref<InputField> inputField;
  Ref<SwayText> searchStatus;
  Ref<UIButton> inputFilledClearButton;

  std::string searchingTerm;       // whose answer it waits for
  std::optional<float> waitTimer;  // seconds until it asks
  bool wantsToClear = false;

 public:
  using Self = PlayerSearchElement;
  using Authored = Fields<Component, &Self::inputField, &Self::searchStatus, &Self::inputFilledClearButton>;
};

}  // namespace lumaro
