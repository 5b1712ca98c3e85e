#pragma once
#include "core/collections/ListQueries.h"
#include "engine/ui/ScrollView.h"
#include "game/robot/GameForTests.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/shop.h"

namespace lumaro {

// Tests the shop of the shipped content, with a simulated store and no server.
class ShopTest : public GameTest {
 protected:
  int Gems() { return Ask<logic::UserCurrencies>().ActualHardCurrencyAmount(); }
  void GiveGems(int amount) {
    Cheat(vantor::commands::CheatType::Currency, Ask<logic::UserCurrencies>().HardCurrencyDefinition()->id, amount);
  }
  DateTime Now() { return Ask<logic::VantorTime>().Timestamp(); }
  int Songs() { return int(Ask<logic::UserBeatmaps>().Songs().size()); }

  config::GameConfig& Config() { return Ask<config::GameConfig>(); }
  config::ShopItemTemplate& Item(std::string_view label) {
    for (config::ShopItemTemplate& item : Config().ShopItems)
      if (item.idLabel == label) return item;
    throw Error(Concat("The shop has no '", label, "'"));
  }

  static SceneObject* Find(std::string_view pathEnd, std::string_view words) {
    for (SceneObject* each : FindAll(pathEnd))
      if (Read(*each).find(words) != std::string::npos) return each;
    return nullptr;
  }
  void Buy(std::string_view price, float thenWait = 4) {
    const SceneObject* button = nullptr;
    for (SceneObject* each : FindAll("Buy"))
      if (Read(*each) == price) button = each;
    ASSERT_TRUE(button) << price;
    auto* shelves = FindAll("Page/Shelves")[0]->GetComponent<ScrollView>();
    for (float place : {1.0f, 0.8f, 0.6f, 0.4f, 0.2f, 0.0f}) {
      shelves->SetNormalizedPosition({0, place});
      Wait(0.1f);
      if (Finger::WhatHinders(*button).empty()) break;
    }
    Tap(*button, thenWait);
  }
  // Taps through all reward screens. Boxes open with a tap anywhere. Other screens have a button.
  void TakeGoods(std::string_view orUntil = "Tabs/Shop") {
    for (int patience = 30; patience > 0 && !CanTap("Tabs/Shop") && !CanTap(orUntil); --patience) {
      const auto buttons = {"Buttons/A", "Continue", "Keep", "Fan/Song", "Option", "Cases/Case"};
      const auto button = std::ranges::find_if(buttons, CanTap);
      if (button != buttons.end()) Tap(*button, 2);
      else Swipe(*FindAll("GameCanvas")[0], {}, 2);
    }
    Wait(3);
  }
};

}  // namespace lumaro
