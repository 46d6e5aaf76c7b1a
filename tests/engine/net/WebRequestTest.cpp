/*
 * Sends web requests and package downloads to a small server on this machine and checks what they
 * hold once they are done. The server picks its answer by how the request starts and otherwise
 * sends the request itself back, so tests can read exactly what was sent. Requests finish during
 * engine frames, so a test has to run frames before it reads a result. The count of requests that
 * reached the server tells a kept package from a downloaded one.
 */
#include <gtest/gtest.h>

#include <chrono>

#include "engine/assets/PackageCache.h"
#include "engine/assets/Packer.h"
#include "engine/assets/PictureFiles.h"
#include "engine/net/WebRequest.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/WebServer.h"

namespace {

class WebRequestTest : public testing::Test {
 protected:
  WebRequestTest()
      : engine({.dataFolder = folder.path + "/data"}), server([this](const std::string& request) {
          ++asked;
          if (request.starts_with("GET /missing")) return WebServer::Reply("no", "404 Not Found");
          if (request.starts_with("GET /picture")) return WebServer::Reply(ToPng(Picture(3, 2)));
          if (request.starts_with("GET /package")) return WebServer::Reply(package);
          // Cuts the finished reply after 60 characters, so the line closes before all of it has
          // come. The reply must be at least that long, or erase throws.
          if (request.starts_with("GET /half")) return WebServer::Reply("whole").erase(60);
          return WebServer::Reply(request);
        }) {
    PackageWriter writer;
    writer.Add("a.txt", "a");
    std::string error;
    package = writer.Finish(error);
  }

  // Real time passes here, since a real line is used.
  template <class R>
  void Await(const std::shared_ptr<R>& request) {
    // At least five seconds in all, as each round sleeps a millisecond or more.
    for (int i = 0; i < 5000 && !request->done(); ++i) {
      engine.Frame(0.001f);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(request->done());
  }

  // The order matters: the engine needs the folder's path, and the server's handler uses package
  // and asked. Being last, the server is also destroyed first.
  TemporaryFolder folder;
  std::string package;
  // Atomic, since the server answers while the test's own thread is busy with frames.
  std::atomic<int> asked = 0;
  Engine engine;
  WebServer server;
};

TEST_F(WebRequestTest, RequestsEndBetweenFramesEvenWhileTheTimeStandsStill) {
  Clock::SetScale(0);
  auto text = Web::Get(server.address + "/a b"), picture = Web::GetPicture(server.address + "/picture.png");
  auto missing = Web::Get(server.address + "/missing"), dead = Web::Get("http://127.0.0.1:1/");
  auto half = Web::Get(server.address + "/half");
  auto form = Web::PostForm(server.address + "/form", {{"b", "1&2"}, {"a", "é"}});
  auto post = Web::Post(server.address + "/post", {{"X-Key", "1\r\nX-Other: 2"}});
  auto dropped = Web::Get(server.address);
  // A request given up never becomes done, not even after all the others have ended.
  dropped->Dispose();
  for (auto& request : {text, picture, missing, dead, half, form, post}) Await(request);
  EXPECT_EQ(text->error(), "");
  EXPECT_TRUE(text->text().starts_with("GET /a%20b HTTP"));
  EXPECT_EQ(text->progress(), 1);
  EXPECT_EQ(picture->picture().width, 3);
  // A failed request holds no text, although the 404 had a body and the half reply had begun to
  // arrive.
  for (auto& request : {missing, dead, half}) {
    EXPECT_NE(request->error(), "");
    EXPECT_EQ(request->text(), "");
  }
  // Fields keep their given order, b before a. The & inside a value becomes %26, and é becomes its
  // two UTF-8 bytes.
  EXPECT_TRUE(form->text().ends_with("\r\n\r\nb=1%262&a=%C3%A9")) << form->text();
  // The line break is taken out of the value, so it can't start a header of its own.
  EXPECT_NE(post->text().find("X-Key: 1X-Other: 2\r\n"), std::string::npos) << post->text();
  EXPECT_FALSE(dropped->done());
}

TEST_F(WebRequestTest, FilesAreReadWithinTheNextFrame) {
  auto text = Web::Get("file://" + folder.Write("a b.txt", "here")), missing = Web::Get("file:///nowhere");
  // Even a local file isn't done at once, so callers can treat it like any other request.
  EXPECT_FALSE(text->done());
  engine.Frame(0.02f);
  EXPECT_EQ(text->text(), "here");
  EXPECT_NE(missing->error().find("/nowhere"), std::string::npos);
}

TEST_F(WebRequestTest, PackagesAreKeptByNameAndVersion) {
  auto fetch = [&](const std::string& name, int version) {
    auto request = PackageCache::Fetch(server.address + name, version);
    Await(request);
    return request;
  };
  auto first = fetch("/package", 3);
  ASSERT_TRUE(first->package()) << first->error();
  EXPECT_EQ(first->package()->name, "package");
  EXPECT_TRUE(first->package()->Find("a.txt"));
  EXPECT_TRUE(fetch("/package", 3)->package());  // while the first is still open
  // The second fetch came from the kept copy. Version 4 then makes it two requests, and version 3
  // after Forget makes it three.
  EXPECT_EQ(asked, 1);
  EXPECT_TRUE(fetch("/package", 4)->package());
  PackageCache::Forget("package");
  EXPECT_TRUE(fetch("/package", 3)->package());
  EXPECT_EQ(asked, 3);

  // A damaged copy is downloaded anew; a damaged or missing package is an error and isn't kept.
  folder.Write("data/packages/package/3", "broken");
  EXPECT_TRUE(fetch("/package", 3)->package());
  EXPECT_EQ(asked, 4);
  // The server echoes /other, which is no package, and answers /missing with a 404. Asking for
  // /other twice raises the count twice, from 4 to 7 in all.
  for (const char* name : {"/other", "/missing", "/other"}) {
    auto wrong = fetch(name, 1);
    EXPECT_FALSE(wrong->package());
    EXPECT_NE(wrong->error(), "");
  }
  EXPECT_EQ(asked, 7);
  // The name becomes a folder under packages, and this one would lead out of it.
  EXPECT_NE(fetch("/..", 1)->error(), "");
  PackageCache::ForgetAll();
  EXPECT_FALSE(std::filesystem::exists(folder.path + "/data/packages"));

  auto local = PackageCache::Fetch("file://" + folder.Write("local", package), 1);
  engine.Frame(0.02f);
  EXPECT_TRUE(local->package());
  // OpenFile has its result at once, without a frame.
  EXPECT_TRUE(PackageCache::OpenFile(folder.path + "/local")->package());
  EXPECT_NE(PackageCache::OpenFile("nowhere")->error(), "");
}

}  // namespace
