#pragma once

namespace lumaro {

// ConversionData describes the installation, and AttributionData a link that the player opened.
enum class AppAttribututionEventSource { ConversionData, AttributionData };

struct AppAttributionEvent {
  AppAttribututionEventSource Source;
  std::string Data;  // a JSON object, as the service has sent it
};

// One report of the attribution service: its text, and the members of the JSON object.
struct AppAttributionData {
  using Dictionary = OrderedMap<std::string, std::optional<std::string>>;
  static constexpr const char* CAMPAIGN_DATA_KEY = "campaign";
  static constexpr const char* CREATIVE_NAME_DATA_KEY = "af_ad";
  static constexpr const char* ADSET_NAME_DATA_KEY = "af_adset";
  // Returns nullopt for an empty text.
  static std::optional<AppAttributionData> CreateFromDeepLinkEvent(const AppAttributionEvent& event);

  AppAttribututionEventSource Source;
  std::string Data;
  std::optional<Dictionary> DataDictionary;  // nullopt if the text is no JSON object

  bool DataDictionaryContainsKey(const std::string& key) const {
    return DataDictionary && DataDictionary->contains(key);
  }
  // A number, list or object is returned as JSON text.
  std::optional<std::string> GetDataDictionaryValueAsString(const std::string& key) const;
  std::optional<std::string> Campaign() const { return GetDataDictionaryValueAsString(CAMPAIGN_DATA_KEY); }
  std::optional<std::string> Creative() const { return GetDataDictionaryValueAsString(CREATIVE_NAME_DATA_KEY); }
  std::optional<std::string> AdSet() const { return GetDataDictionaryValueAsString(ADSET_NAME_DATA_KEY); }
  std::string ToString() const;
};

struct AppAttributionReceivedEvent {
  static constexpr const char* kKeeperName = "AppAttributionManager";
  lumaro::AppAttributionData AppAttributionData;
};
struct DeepLinkReceivedEvent {
  static constexpr const char* kKeeperName = "DeepLinkManager";
  lumaro::AppAttributionData AppAttributionData;
};

// Stores reports from the app's start until a session takes them. It dispatches a TReceivedEvent for each report.
template <class TReceivedEvent>
class AttributionKeeper final : public Object {
 public:
  std::vector<AppAttributionData> TakeEntries() { return std::exchange(entries, {}); }  // the oldest first
  std::string ToString() const {
    std::string text = Concat("[", TReceivedEvent::kKeeperName, " Entries:", entries.size(), "]\n");
    for (std::size_t i = 0; i < entries.size(); ++i) text += Concat(i, ": ", entries[i].ToString(), "\n");
    return text;
  }
  void OnInjected() override { reported->Add(this, &AttributionKeeper::Keep); }

 private:
  void Keep(const AppAttributionEvent& event) {
    std::optional<AppAttributionData> entry = AppAttributionData::CreateFromDeepLinkEvent(event);
    if (!entry) return;
    entries.push_back(*entry);
    received->Dispatch({*entry});
  }

  Inject<Signal<AppAttributionEvent>> reported;
  Inject<Signal<TReceivedEvent>> received;
  std::vector<AppAttributionData> entries;
};

// Every report is passed to both, because the report of an installation may also contain a link's reward.
using AppAttributionManager = AttributionKeeper<AppAttributionReceivedEvent>;
using DeepLinkManager = AttributionKeeper<DeepLinkReceivedEvent>;

}  // namespace lumaro
