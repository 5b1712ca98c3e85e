#include "engine/app/HttpExchange.h"

#include <curl/curl.h>

#include <chrono>
#include <cstdlib>
#include <mutex>
#include <thread>

namespace engine {

namespace {

std::atomic<int> running = 0;  // no Static, because the network thread also changes it

constexpr long kSecondsToConnect = 15;
constexpr long kMostRedirects = 5;

std::string_view Trimmed(std::string_view text) {
  while (!text.empty() && static_cast<unsigned char>(text.front()) <= ' ') text.remove_prefix(1);
  while (!text.empty() && static_cast<unsigned char>(text.back()) <= ' ') text.remove_suffix(1);
  return text;
}

// A running exchange. Only the network thread uses it.
class Transfer {
 public:
  explicit Transfer(std::shared_ptr<HttpExchange> asked) : exchange(std::move(asked)), curl(curl_easy_init()) {
    const WebRequestOptions& options = exchange->options;
    Set(CURLOPT_URL, exchange->url.c_str());
    Set(CURLOPT_CUSTOMREQUEST, options.method.c_str());
    if (options.method == "HEAD") Set(CURLOPT_NOBODY, 1L);
    if (!options.body.empty() || options.method == "POST" || options.method == "PUT") {
      Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(options.body.size()));
      Set(CURLOPT_POSTFIELDS, options.body.data());
      sent = curl_slist_append(sent, "Expect:");  // sends the body at once, without asking the server first
    }
    if (!options.begun.empty()) Set(CURLOPT_RANGE, Concat(options.begun.size(), "-").c_str());
    for (const auto& [name, value] : options.headers) sent = curl_slist_append(sent, Concat(name, ": ", value).c_str());
    Set(CURLOPT_HTTPHEADER, sent);
    const bool isSafe = exchange->url.starts_with("https:");
    Set(CURLOPT_PROTOCOLS_STR, "http,https");
    Set(CURLOPT_REDIR_PROTOCOLS_STR, isSafe ? "https" : "http,https");
    // Uses no proxy, because unencrypted data must not leave this machine.
    if (!isSafe) Set(CURLOPT_NOPROXY, "localhost,127.0.0.1,::1");
    Set(CURLOPT_FOLLOWLOCATION, options.followsRedirects ? 1L : 0L);
    Set(CURLOPT_MAXREDIRS, kMostRedirects);
    Set(CURLOPT_NOSIGNAL, 1L);
    Set(CURLOPT_QUICK_EXIT, 1L);  // otherwise all exchanges wait for the name look-up of an aborted one
    Set(CURLOPT_CONNECTTIMEOUT, kSecondsToConnect);
    Set(CURLOPT_TIMEOUT, static_cast<long>(options.timeoutSeconds));
    if (const char* authorities = std::getenv("SSL_CERT_FILE")) Set(CURLOPT_CAINFO, authorities);
    Set(CURLOPT_ERRORBUFFER, errorText);
    Set(CURLOPT_WRITEFUNCTION, &TakeBody);
    Set(CURLOPT_WRITEDATA, this);
    Set(CURLOPT_HEADERFUNCTION, &TakeHeader);
    Set(CURLOPT_HEADERDATA, this);
    Set(CURLOPT_NOPROGRESS, 0L);
    Set(CURLOPT_XFERINFOFUNCTION, &TakeProgress);
    Set(CURLOPT_XFERINFODATA, this);
  }
  Transfer(const Transfer&) = delete;
  ~Transfer() {
    curl_easy_cleanup(curl);
    curl_slist_free_all(sent);
  }

  CURL* Handle() const { return curl; }

  void End(CURLcode how) {
    const long status = Get<long>(CURLINFO_RESPONSE_CODE);
    exchange->status = static_cast<int>(status);
    if (how != CURLE_OK) {
      exchange->result = RequestResult::TransportError;
      if (exchange->aborted) exchange->error = "Aborted";
      else if (exchange->error.empty()) exchange->error = *errorText ? errorText : curl_easy_strerror(how);
    } else if (status >= 400) {
      exchange->result = RequestResult::HttpError;
      exchange->error = Concat("HTTP status ", status);
    } else {
      exchange->result = RequestResult::Success;
    }
    exchange->done = true;
    --running;
  }

 private:
  template <class T>
  void Set(CURLoption option, T value) {
    curl_easy_setopt(curl, option, value);
  }
  template <class T>
  T Get(CURLINFO info) const {
    T value = 0;
    curl_easy_getinfo(curl, info, &value);
    return value;
  }

  static std::size_t TakeBody(char* bytes, std::size_t, std::size_t size, void* self) {
    HttpExchange& exchange = *static_cast<Transfer*>(self)->exchange;
    if (exchange.body.size() + size > exchange.options.maximumBytes) {
      exchange.error = Concat("The answer has more than ", exchange.options.maximumBytes, " bytes");
      return 0;
    }
    exchange.body.insert(exchange.body.end(), bytes, bytes + size);
    return size;
  }
  static std::size_t TakeHeader(char* bytes, std::size_t, std::size_t size, void* self) {
    constexpr long kPartialContent = 206;
    const Transfer& transfer = *static_cast<Transfer*>(self);
    HttpExchange& exchange = *transfer.exchange;
    const std::string_view line(bytes, size);
    if (line.starts_with("HTTP/")) {  // the next answer after a redirect
      exchange.headers.clear();
      exchange.body.clear();
    } else if (line == "\r\n") {  // the body follows: only the rest, if the server can send it
      if (transfer.Get<long>(CURLINFO_RESPONSE_CODE) == kPartialContent)
        exchange.body = std::move(exchange.options.begun);
    } else if (const std::size_t colon = line.find(':'); colon != line.npos) {
      exchange.headers.emplace_back(Trimmed(line.substr(0, colon)), Trimmed(line.substr(colon + 1)));
    }
    return size;
  }
  // Called at least once a second.
  static int TakeProgress(void* self, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t sent) {
    HttpExchange& exchange = *static_cast<Transfer*>(self)->exchange;
    if (static_cast<Transfer*>(self)->HasStopped(now + sent)) {
      exchange.error = Concat("Operation too slow. No data for ", exchange.options.secondsWithoutData, " seconds");
      return 1;
    }
    const auto has = static_cast<float>(exchange.body.size());
    if (total > 0) exchange.progress = has / (has + static_cast<float>(total - now));
    return exchange.aborted;  // any value but 0 ends the exchange
  }

  // curl's own limit compares an average speed, and notices only about 6 seconds later.
  bool HasStopped(curl_off_t bytes) {
    const auto now = std::chrono::steady_clock::now();
    const bool isConnected = Get<curl_off_t>(CURLINFO_PRETRANSFER_TIME_T) > 0;  // connecting has its own limit
    if (std::exchange(transferred, bytes) != bytes || !isConnected) lastData = now;
    return now - lastData > std::chrono::seconds(exchange->options.secondsWithoutData);
  }

  std::shared_ptr<HttpExchange> exchange;
  curl_off_t transferred = 0;
  std::chrono::steady_clock::time_point lastData = std::chrono::steady_clock::now();
  CURL* curl;
  curl_slist* sent = nullptr;
  char errorText[CURL_ERROR_SIZE] = "";
};

// Runs all exchanges on one thread, at the same time.
class Network {
 public:
  Network() : everything(NewMulti()), thread([this] { Run(); }) {}
  ~Network() {
    ending = true;
    curl_multi_wakeup(everything);
    thread.join();
    curl_multi_cleanup(everything);
  }
  void Add(std::shared_ptr<HttpExchange> exchange) {
    {
      std::lock_guard lock(mutex);
      asked.push_back(std::move(exchange));
    }
    Wake();
  }
  void Wake() { curl_multi_wakeup(everything); }

 private:
  static CURLM* NewMulti() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    return curl_multi_init();
  }

  void Run() {
    std::unordered_map<CURL*, std::unique_ptr<Transfer>> transfers;
    while (!ending) {
      std::vector<std::shared_ptr<HttpExchange>> added;
      {
        std::lock_guard lock(mutex);
        added.swap(asked);
      }
      for (auto& exchange : added) {
        auto transfer = std::make_unique<Transfer>(std::move(exchange));
        curl_multi_add_handle(everything, transfer->Handle());
        transfers[transfer->Handle()] = std::move(transfer);
      }
      int active = 0, left = 0;
      curl_multi_perform(everything, &active);
      while (CURLMsg* message = curl_multi_info_read(everything, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        CURL* finished = message->easy_handle;
        const CURLcode how = message->data.result;
        curl_multi_remove_handle(everything, finished);
        transfers[finished]->End(how);
        transfers.erase(finished);
      }
      curl_multi_poll(everything, nullptr, 0, 1000, nullptr);
    }
    for (auto& [handle, transfer] : transfers) curl_multi_remove_handle(everything, handle);
  }

  std::mutex mutex;
  std::vector<std::shared_ptr<HttpExchange>> asked;
  std::atomic<bool> ending = false;
  CURLM* everything;
  std::thread thread;
};

Network& TheNetwork() {
  static Network network;
  return network;
}

}  // namespace

void BeginHttpExchange(std::shared_ptr<HttpExchange> exchange) {
  ++running;
  TheNetwork().Add(std::move(exchange));
}

void EndHttpExchange(HttpExchange& exchange) {
  exchange.aborted = true;
  TheNetwork().Wake();
  while (!exchange.done) std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

bool IsAnyHttpExchangeRunning() { return running > 0; }

}  // namespace engine
