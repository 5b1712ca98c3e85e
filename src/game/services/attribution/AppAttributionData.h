#pragma once

namespace lumaro {

// of the install; of a link that was followed
enum class AppAttribututionEventSource { ConversionData, AttributionData };

struct AppAttributionEvent {
  AppAttribututionEventSource Source;
  std::string Data;  // a JSON object, as the service sent it
};

// One report of the attribution service, read.
struct AppAttributionData {
  using Dictionary = OrderedMap<std::string, std::string>;
  // none for an empty text
  static std::optional<AppAttributionData> CreateFromDeepLinkEvent(const AppAttributionEvent& event);

  AppAttribututionEventSource Source;
  std::string Data;
  std::optional<Dictionary> DataDictionary;  // none: it was no JSON object. Numbers stand here as texts

  std::optional<std::string> GetDataDictionaryValueAsString(const std::string& key) const;
  std::optional<std::string> Campaign() const { return GetDataDictionaryValueAsString("campaign"); }
  std::optional<std::string> Creative() const { return GetDataDictionaryValueAsString("af_ad"); }
  std::optional<std::string> AdSet() const { return GetDataDictionaryValueAsString("af_adset"); }
};

struct AppAttributionReceivedEvent {};
struct DeepLinkReceivedEvent {};

// Keeps reports from the app's start until somebody in a session takes them, and tells of each by its TReceivedEvent.
template <class TReceivedEvent>
class AttributionKeeper final : public Object {
 public:
  std::vector<AppAttributionData> TakeEntries() { return std::exchange(entries, {}); }  // the oldest first
  void OnInjected() override { reported->Add(this, &AttributionKeeper::Keep); }

 private:
  void Keep(const AppAttributionEvent& event) {
    std::optional<AppAttributionData> entry = AppAttributionData::CreateFromDeepLinkEvent(event);
    if (!entry) return;
    entries.push_back(std::move(*entry));
    received->Dispatch({});
  }

  Inject<Signal<AppAttributionEvent>> reported;
  Inject<Signal<TReceivedEvent>> received;
  std::vector<AppAttributionData> entries;
};

// Every report goes to both: that of an install may carry a link's present too.
using AppAttributionManager = AttributionKeeper<AppAttributionReceivedEvent>;
using DeepLinkManager = AttributionKeeper<DeepLinkReceivedEvent>;

}  // namespace lumaro
