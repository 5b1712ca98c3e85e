// Uses the server's web port: pages, downloads, controls and the simulated music service. The first byte chooses
// between a raw request over a real socket, and a control, a download or a music request alone. The rest begins with a
// name in its own line.
#include "WebFront.h"

#include <httplib.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "Controls.h"
#include "LocalServer.h"
#include "core/testing/Fuzz.h"
#include "core/testing/TemporaryFiles.h"

using namespace lumaro;
using namespace lumaro::server;

namespace {

struct Running {
  const TemporaryFiles files;
  LocalServer server{{files.DataFolder(), BuiltContent()}};
  WebFront web{server, 0};
  const std::string clide = server.players.Create().clide;
};
Running* running = nullptr;  // never deleted, because the thread of its sockets ends first

void SendRaw(std::string_view text) {
  const int client = socket(AF_INET, SOCK_STREAM, 0);
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_port = htons(static_cast<std::uint16_t>(running->web.Port()));
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  while (connect(client, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0)
    if (errno != EINTR) std::abort();  // the fuzzer's own timer interrupts calls
  if (write(client, text.data(), text.size()) < 0) std::abort();
  shutdown(client, SHUT_WR);  // otherwise the server waits for the rest of the request
  for (char answer[4096];;) {
    running->web.Poll();
    const ssize_t size = recv(client, answer, sizeof answer, MSG_DONTWAIT);
    if (size == 0 || (size < 0 && errno != EAGAIN)) break;
    if (size < 0) usleep(50);
  }
  close(client);
}

httplib::Params ParametersIn(std::string_view text) {
  httplib::Params parameters;
  httplib::detail::parse_query_text(std::string(text), parameters);
  return parameters;
}

void UseControl(const std::string& name, std::string_view rest) {
  const httplib::Params given = ParametersIn(rest);
  std::map<std::string, std::string> values(given.begin(), given.end());
  if (values.contains("clide")) values["clide"] = running->clide;
  Controls::Use(running->server, name, {values.begin(), values.end()});
}

void AskForMusic(bool isPost, const std::string& address, std::string_view rest) {
  httplib::Request request;
  httplib::Response response;
  request.method = isPost ? "POST" : "GET";
  request.headers = {
      {"Authorization", "Bearer " + running->server.music.IssueDeveloperToken().text}, {"Music-User-Token", "me"}};
  const std::size_t path = std::min(address.find('?'), address.size());
  request.params = ParametersIn(std::string_view(address).substr(std::min(path + 1, address.size())));
  request.body = rest;
  running->server.music.Answer(request, address.substr(0, path), response);
}

// A control can make the server answer wrongly or too late, which is no fault.
void ForgetControls() {
  running->server.music.mood = MusicCatalogue::Mood::Normal;
  running->server.files.bundleDelivery = ServedFiles::Delivery::Whole;
  running->server.gateway.Faults.clear();
  running->server.players.Change(running->clide, [](Player& player) {
    if (player.presents.size() > 50) player.presents.clear();
  });
}

}  // namespace

void Prepare(FuzzSeeds& seeds) {
  running = new Running;
  seeds.Add(0, "GET /oauth/authorize?redirect_uri=http://127.0.0.1:80/&state=a&name=b HTTP/1.1\r\n\r\n");
  seeds.Add(0, "GET /cms/GameConfig.gz HTTP/1.1\r\nRange: bytes=0-\r\n\r\n");
  seeds.Add(0, "POST /control/clock HTTP/1.1\r\nContent-Length: 9\r\n\r\nminutes=5");
  for (const char* control : {"present\nclide=a&currency=1&amount=2", "player\nclide=a&name=b&stars=3&board=c&score=4",
                              "message\ntopic=a&text=b", "databases\nhow=Damaged", "redirect\nhost=a&port=5"})
    seeds.Add(1, control);
  seeds.Add(2, "GameConfig.patch");
  for (const char* address : {"/v1/me/library/playlists?offset=0", "/v1/catalog/gb/songs?filter[isrc]=a"})
    seeds.Add(3, address);
}

void Try(FuzzInput input) {
  if (input.empty()) return;
  ForgetControls();
  const std::string text(TextOf(input.subspan(1)));
  const std::string first = text.substr(0, text.find('\n')),
                    rest = text.substr(std::min(first.size() + 1, text.size()));
  try {
    switch (input[0] % 4) {
      case 0: SendRaw(text); break;
      case 1: UseControl(first, rest); break;
      case 2: running->server.newestContent.Download(first); break;
      default: AskForMusic(input[0] & 4, first, rest);
    }
  } catch (const std::exception&) {  // the server answers with the status 400
  }
}
