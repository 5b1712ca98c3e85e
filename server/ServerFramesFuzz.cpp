// Sends whole frames to the server without a login, as anybody can.
#include "LocalServer.h"
#include "core/testing/Fuzz.h"
#include "core/testing/TemporaryFiles.h"
#include "data/ProtoOutput.h"
#include "model/rpc.userservice.h"

using namespace lumaro;
using server::LocalServer;

static LocalServer& Running() {
  static const TemporaryFiles files;
  static auto* running = new LocalServer({files.DataFolder(), BuiltContent()});  // the thread of its sockets ends first
  return *running;
}

void Prepare(FuzzSeeds& seeds) {
  auto login = New<rpc::userservice::BaseReq>();
  login->type = rpc::userservice::ReqRepType::AllInOneLogin;
  login->reqAllInOneLogin = New<rpc::userservice::ReqAllInOneLogin>();
  for (const char* service : {"userservice", "gameservice", "cmsservice", "analyticsproxyservicev2"}) {
    const auto header = New<net::ClientServerMessageHeader>();
    header->service = service;
    header->tokenid = "1";
    seeds.Add(FuzzInput(net::BuildFrame(*header, ToBytes(*login))).subspan(4));
  }
}

void Try(FuzzInput input) {
  const net::NetworkResponse answer = Running().Serve(net::DecodeRequestData(input), /*connection=*/1);
  net::BuildFrame(*answer.header, answer.payload);
  server::Players& players = Running().players;
  while (players.All().size() > 20) players.Remove(std::string(players.All().begin()->first));  // each login makes one
}
