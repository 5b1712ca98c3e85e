#include "WebFront.h"

#include <curl/curl.h>
#include <httplib.h>

#include <cstring>
#include <future>

#include "Controls.h"
#include "LocalServer.h"

namespace lumaro::server {

using httplib::Request;
using httplib::Response;

static constexpr const char* kThisMachine = "127.0.0.1";
static constexpr int kThreads = 64, kReadSeconds = 2;

static std::string EscapeHtml(const std::string& text) {
  std::string escaped;
  for (const char letter : text) {
    const bool isPlain = std::isalnum(static_cast<unsigned char>(letter)) || std::strchr(" -._~:/", letter);
    escaped +=
        isPlain ? std::string(1, letter) : Concat("&#", static_cast<int>(static_cast<unsigned char>(letter)), ";");
  }
  return escaped;
}

using Address = std::unique_ptr<CURLU, decltype(&curl_url_cleanup)>;

static std::string PartOf(const Address& address, CURLUPart which) {
  char* text = nullptr;
  if (curl_url_get(address.get(), which, &text, 0) != CURLUE_OK) return "";
  const std::unique_ptr<char, decltype(&curl_free)> owner(text, &curl_free);
  return text;
}

// Reads an address and checks that it leads to this machine, because the player's sign-in code is sent there.
static Address AddressOnThisMachine(const std::string& wanted) {
  Address address(curl_url(), &curl_url_cleanup);
  // A name before the host, as in http://127.0.0.1:80@elsewhere/, is only used to deceive.
  const bool isRead = curl_url_set(address.get(), CURLUPART_URL, wanted.c_str(), CURLU_DISALLOW_USER) == CURLUE_OK;
  if (!isRead || PartOf(address, CURLUPART_SCHEME) != "http" || PartOf(address, CURLUPART_HOST) != kThisMachine)
    throw Error("It redirects to this machine only");
  return address;
}

static void AddToQuery(const Address& address, const std::string& name, const std::string& value) {
  curl_url_set(address.get(), CURLUPART_QUERY, Concat(name, "=", value).c_str(), CURLU_APPENDQUERY | CURLU_URLENCODE);
}

// The web page on which a player signs in to an account of the game's company. It needs no password and accepts any
// name.
static void ServeAuthorisation(Accounts& accounts, const Request& request, Response& response) {
  const Address redirect = AddressOnThisMachine(request.get_param_value("redirect_uri"));
  const std::string state = request.get_param_value("state");
  const std::string name = request.get_param_value("name");
  if (!name.empty()) {
    AddToQuery(redirect, "state", state);
    AddToQuery(redirect, "code", accounts.IssueCode(name));
    // The address as the library has understood it, so that the browser cannot read it differently.
    response.set_redirect(PartOf(redirect, CURLUPART_URL));
    return;
  }
  const bool isGerman = request.get_header_value("Accept-Language").starts_with("de");
  response.set_content(
      Concat(R"(<!doctype html><meta charset="utf-8"><title>Grellwick ID</title>
<body style="background:#100f2e;color:#fff3de;font:20px sans-serif;text-align:center;padding-top:20vh">
<form><p>)",
             isGerman ? "Wer bist du?" : "Who are you?", R"(</p><input name="name" autofocus>
<input type="hidden" name="state" value=")",
             EscapeHtml(state), R"("><input type="hidden" name="redirect_uri" value=")",
             EscapeHtml(PartOf(redirect, CURLUPART_URL)), R"("><button>)", isGerman ? "Anmelden" : "Sign in",
             "</button></form>"),
      "text/html");
}

struct WebFront::Door {
  httplib::Server::Handler OnServerThread(httplib::Server::Handler serve) {
    return [this, serve](const Request& request, Response& response) {
      std::packaged_task<void()> task([&] { serve(request, response); });
      std::future<void> served = task.get_future();
      {
        const std::lock_guard locked(lock);
        waiting.push_back(std::move(task));
      }
      try {
        served.get();
      } catch (const std::exception& error) {
        response.status = 400;
        response.set_content(Concat(error.what(), "\n"), "text/plain");
      }
    };
  }

  httplib::Server http;
  std::future<bool> listening;
  std::mutex lock;
  std::vector<std::packaged_task<void()>> waiting;
};

WebFront::WebFront(LocalServer& server, int wantedPort) : files(server.files), door(std::make_unique<Door>()) {
  httplib::Server& http = door->http;
  http.set_keep_alive_max_count(1);  // an idle connection would block one of the few threads
  http.set_payload_max_length(4096);
  // An incomplete request blocks a thread until its timeout.
  http.new_task_queue = [] { return new httplib::ThreadPool(kThreads); };
  http.set_read_timeout(kReadSeconds);
  // The library's default options would let other programs use the same port and receive half of the requests.
  http.set_socket_options([](int socket) {
    const int on = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
  });
  http.Get("/probe", [](const Request&, Response& response) { response.status = 204; });
  http.Get("/cms/(.+)", door->OnServerThread([&server](const Request& request, Response& response) {
    const std::optional<Bytes> file = server.newestContent.Download(request.matches[1]);
    Logger::LogCh("server", "download", request.matches.str(1));
    if (file) response.set_content(std::string(file->begin(), file->end()), "application/octet-stream");
    else response.status = 404;
  }));
  http.Get("/((?:bundles|images)/.+)", [this](const Request& request, Response& response) {
    door->OnServerThread([](const Request& asked, Response&) {
      Logger::LogCh("server", "download", asked.matches.str(1));
    })(request, response);
    files.Answer(request.matches[1], response);
  });
  const httplib::Server::Handler music = door->OnServerThread([&server](const Request& request, Response& response) {
    server.music.Answer(request, request.matches[1], response);
    Logger::LogCh("server", "music", request.method, request.matches.str(1), response.status);
  });
  http.Get("/musickit(/v1/.+)", music);
  http.Post("/musickit(/v1/.+)", music);
  http.Get("/musickit/developer-token", door->OnServerThread([&server](const Request&, Response& response) {
    response.set_content(server.music.IssueDeveloperToken().text + "\n", "text/plain");
  }));
  http.Get("/oauth/authorize", door->OnServerThread([&server](const Request& request, Response& response) {
    ServeAuthorisation(server.accounts, request, response);
  }));
  http.Post("/control/(.*)", door->OnServerThread([&server](const Request& request, Response&) {
    if (request.has_header("Origin")) throw Error("Web pages do not control the server");
    Controls::Use(server, request.matches[1], {request.params.begin(), request.params.end()});
  }));

  port = wantedPort == 0 ? http.bind_to_any_port(kThisMachine)
         : http.bind_to_port(kThisMachine, wantedPort)
             ? wantedPort
             : -1;
  if (port < 0) throw Error(Concat("Cannot listen on port ", wantedPort));
  server.contents.SetWebAddress(Concat("http://", kThisMachine, ":", port, "/"));
  door->listening = std::async(std::launch::async, [&http] { return http.listen_after_bind(); });
}

// Waiting requests must still be answered. `stop` is repeated, because a server that has not started to listen yet
// ignores it.
WebFront::~WebFront() {
  files.bundleDelivery = ServedFiles::Delivery::Whole;  // otherwise a download in the mode Stall would never end
  do {
    door->http.stop();
    Poll();
  } while (door->listening.wait_for(std::chrono::milliseconds(5)) != std::future_status::ready);
}

void WebFront::Poll() {
  std::unique_lock locked(door->lock);
  auto due = std::exchange(door->waiting, {});
  locked.unlock();
  for (auto& task : due) task();
}

}  // namespace lumaro::server
