#pragma once
#include "engine/scene/Component.h"
#include "game/services/social/SocialNames.h"

namespace lumaro::logic {
class PlayerNamingUtils;
}  // namespace lumaro::logic

namespace lumaro {

class ConnectionNotice;
class SwayText;
class UIButton;
struct AddFriendEvent;
struct SearchPlayersByNameEvent;
struct SearchPlayersByNameResultsEvent;

// Searches for players by name. The search starts shortly after the last typed letter, or at once on Enter. It needs a
// valid name. Responses to earlier searches are ignored.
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
  Inject<ConnectionNotice> connection;

  Ref<InputField> inputField;
  Ref<SwayText> searchStatus;
  Ref<UIButton> inputFilledClearButton;

  std::string searchingTerm;       // the search whose response is awaited
  std::optional<float> waitTimer;  // seconds until the search starts
  bool wantsToClear = false;

 public:
  using Self = PlayerSearchElement;
  using Authored = Fields<Component, &Self::inputField, &Self::searchStatus, &Self::inputFilledClearButton>;
};

}  // namespace lumaro
