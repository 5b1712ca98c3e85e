#include "engine/app/DesktopWebView.h"

#include <httplib.h>

#include <future>
#include <mutex>

#include "core/tasks/OnWorker.h"
#include "engine/app/Application.h"

namespace engine {

// Written in the browser's language, because only the browser shows it.
static std::string ReturnedPage(const std::string& languages) {
  const bool isGerman = languages.starts_with("de");
  return Concat(
      R"(<!doctype html><meta charset="utf-8"><title>Lumaro</title>
<body style="background:#100f2e;color:#fff3de;font:20px sans-serif;text-align:center;padding-top:20vh">
)",
      isGerman ? "Du kannst diese Seite schließen und ins Spiel zurückkehren."
               : "You can close this page and go back to the game.");
}

// Receives requests on other threads, and stores them for the game's thread.
struct DesktopWebView::Listener {
  Listener() {
    http.set_payload_max_length(0);
    http.set_keep_alive_max_count(1);
    http.set_keep_alive_timeout(1);  // seconds; some browsers open a connection that they do not use
    // The library's default options would let other programs use the same port.
    http.set_socket_options([](int socket) {
      const int on = 1;
      setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    });
    http.Get("/.*", [this](const httplib::Request& request, httplib::Response& response) {
      const std::lock_guard locked(lock);
      if (arrived.size() < kMostWaiting) arrived.push_back(request.target);
      response.set_content(ReturnedPage(request.get_header_value("Accept-Language")), "text/html");
    });
    port = http.bind_to_any_port("127.0.0.1");
    if (port < 0) throw Error("No port is free for the browser's answer");
    listening = std::async(std::launch::async, [this] { return http.listen_after_bind(); });
  }
  ~Listener() {
    // Repeated, because a server that has not started to listen yet ignores Stop.
    do http.stop();
    while (listening.wait_for(std::chrono::milliseconds(1)) != std::future_status::ready);
  }
  std::string Address() const { return Concat("http://127.0.0.1:", port); }
  std::vector<std::string> Take() {
    const std::lock_guard locked(lock);
    return std::exchange(arrived, {});
  }

 private:
  static constexpr std::size_t kMostWaiting = 10;
  httplib::Server http;
  std::future<bool> listening;
  std::mutex lock;
  std::vector<std::string> arrived;  // paths, with their queries
  int port = 0;
};

DesktopWebView::DesktopWebView() = default;
DesktopWebView::~DesktopWebView() = default;

std::string DesktopWebView::RedirectAddress() {
  if (!listener) listener = std::make_shared<Listener>();
  return listener->Address();
}

void DesktopWebView::Create(const Events& wanted, bool, const std::string&) {
  exists = true;
  RedirectAddress();
  StartAsync(PassOn(listener, wanted.started));
}

void DesktopWebView::Destroy() {
  exists = false;
  // Ending it takes until the browser closes its last connection.
  StartAsync(OnWorker([ending = std::exchange(listener, nullptr)]() mutable { ending.reset(); }));
}

Task<> DesktopWebView::PassOn(std::weak_ptr<Listener> from, Callback<std::string> started) {
  while (!from.expired()) {
    std::vector<std::string> paths;
    std::string address;
    if (const auto open = from.lock()) {
      paths = open->Take();
      address = open->Address();
    }
    for (const std::string& path : paths) started(address + path);
    co_await NextFrame();
  }
}

void DesktopWebView::Load(const std::string& url) {
  shownUrl = url;
  if (url != "about:blank") Application::OpenUrl(url);
}

}  // namespace engine
