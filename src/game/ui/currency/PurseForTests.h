#pragma once
#include "game/assets/DrovikAssetLoader.h"
#include "game/assets/bundles/AssetBundleManager.h"
#include "game/config/AssetsConfigHandle.h"
#include "logic/testing/SmallGame.h"

namespace lumaro {

// A player with flocks of 3, 5 and 6 coins, and the game's own templates. There is no flock for gems.
struct Purse {
  Ref<logic::SmallGame> game =
      New<logic::SmallGame>(New<FixedClock>(DateTime::FromUnixMilliseconds(1'700'000'000'000)));
  Ref<logic::VexorContext> rules = game->NewContext(game->NewProfile());
  Ref<logic::UserCurrencies> currencies = rules->DiContainer()->Resolve<logic::UserCurrencies>();
  DrovikRoot root, bakedRoot;
  Ref<AssetsConfigHandle> catalogue = New<AssetsConfigHandle>(root, bakedRoot);
  std::vector<Ptr<config::FlyingCurrencyDefinition>> flocks;

  Purse() {
    catalogue->Data().config = New<assets::Config>(bakedRoot);
    config::CurrencyDefinition* coins = currencies->SoftCurrencyDefinition();
    coins->set_flyingCurrenciesSmallPile(Flock("SmallFlock"));
    coins->set_flyingCurrenciesMediumPile(Flock("Flock"));
    coins->set_flyingCurrenciesLargePile(Flock("LargeFlock"));
    coins->flyingCurrenciesSmallCount = 30;
    coins->flyingCurrenciesMediumCount = 300;
    // The gems get this flock later. It must be in use now, to be loaded.
    currencies->StarCurrencyDefinition()->set_flyingCurrenciesSmallPile(Flock("SmallFlock", "FlyingGem"));
  }
  EngineAsset* Asset(const char* name) {
    auto asset = New<EngineAsset>(bakedRoot);
    asset->id = asset->name = Concat("flocks/", name);
    if (!catalogue->Data().GetAssetById(asset->id)) catalogue->Data().assets.Add(asset);
    return catalogue->Data().GetAssetById(asset->id);
  }
  config::FlyingCurrencyDefinition* Flock(const char* name, const char* thing = "FlyingCoin") {
    auto flock = flocks.emplace_back(New<config::FlyingCurrencyDefinition>(game->root));
    flock->id = static_cast<std::uint32_t>(flocks.size());
    flock->set_prefab(Asset(name));
    flock->set_ElementPrefab(Asset(thing));
    return flock.get();
  }
  DrovikAssetLoader* CreateLoader() {
    auto* loader = SceneObject::Create("assets")->AddComponent<DrovikAssetLoader>();
    loader->InitialiseWithoutDownload({catalogue, "1.0", ""});
    return loader;
  }
};

}  // namespace lumaro
