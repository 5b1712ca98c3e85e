#include "game/services/payments/testmode/PaymentsTestSettings.h"

#include "game/services/payments/Json.h"

namespace lumaro::payments {

using Settings = PaymentsTestSettings;

static constexpr const char* kEnabledKey = "com.kestrun.PTEnabled";
static constexpr const char* kStoreKey = "com.kestrun.payments.engine.PaymentsPlatformSettings";
static constexpr const char* kInventoryKey = "com.kestrun.payments.engine.PurchaseInventorySettings";

static constexpr std::pair<const char*, bool Settings::*> kStoreSwitches[] = {
    {"ConnectFailure", &Settings::ConnectFailure},
    {"FakeStore", &Settings::FakeStore},
    {"SameFrameConnectAndDispose", &Settings::SameFrameConnectAndDispose},
    {"ConnectException", &Settings::ConnectException},
    {"SlowConnect", &Settings::SlowConnect},
    {"QueryAvailableSkusFailure", &Settings::QueryAvailableSkusFailure},
    {"QueryExistingPurchasesFailure", &Settings::QueryExistingPurchasesFailure},
    {"PurchaseFailure", &Settings::PurchaseFailure},
    {"PurchaseDeferred", &Settings::PurchaseDeferred},
    {"RefundPurchase", &Settings::RefundPurchase},
    {"SimulateAskToBuy", &Settings::SimulateAskToBuy},
    {"CancelPurchase", &Settings::CancelPurchase},
    {"HackedReceipt", &Settings::HackedReceipt},
    {"ConsumePurchaseFailure", &Settings::ConsumePurchaseFailure},
    {"StartRestorePurchaseFailure", &Settings::StartRestorePurchaseFailure},
    {"RetryReceipt", &Settings::RetryReceipt},
    {"StartOffline", &Settings::StartOffline},
    {"PurchaseOffline", &Settings::PurchaseOffline}};

PaymentsTestSettings::PaymentsTestSettings(Ref<IPrefsStorage> storage) : prefs(std::move(storage)) {
  auto saved = [this](const char* key) {
    return Json::parse(prefs->GetString(key, "{}"), nullptr, /*allow_exceptions=*/false);
  };
  const Json store = saved(kStoreKey);
  FramesDelay = Member<int>(store, "FramesDelay");
  for (const auto& [name, member] : kStoreSwitches) this->*member = Member<bool>(store, name);
  SkipStartPurchase = Member<bool>(saved(kInventoryKey), "SkipStartPurchase");
}

bool PaymentsTestSettings::IsTestEnabled() const { return prefs->GetInt(kEnabledKey, 0) == 1; }

void PaymentsTestSettings::SetIsTestEnabled(bool on) {
  prefs->SetInt(kEnabledKey, on ? 1 : 0);
  prefs->Save();
}

void PaymentsTestSettings::Save() {
  Json store{{"FramesDelay", FramesDelay}};
  for (const auto& [name, member] : kStoreSwitches) store[name] = this->*member;
  prefs->SetString(kStoreKey, ToText(store));
  prefs->SetString(kInventoryKey, ToText({{"SkipStartPurchase", SkipStartPurchase}}));
  prefs->Save();
}

void PaymentsTestSettings::Reset() { prefs->DeleteKey(kStoreKey); }

}  // namespace lumaro::payments
