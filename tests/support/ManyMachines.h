/*
 * Takes over "file:" requests and makes one machine look like many: the manifest lists extra
 * bundles, and a request for one of them is rewritten to fetch the matching Harbour Lights file,
 * so no new files are needed.
 */
#pragma once

#include <regex>

#include <boost/json.hpp>

#include "engine/http/CurlExchange.h"
#include "engine/http/Http.h"

namespace Slots {

// While this object lives, the content server has tiles for `count` more machines. Each has its own bundles,
// with the pictures of Harbour Lights.
class ManyMachines {
public:
    explicit ManyMachines(int count) { Engine::Http::Serve("file:", std::make_shared<Server>(count)); }
    // A copy's destructor would take the server away while the first object still counts on it.
    ManyMachines(const ManyMachines&) = delete;
    ~ManyMachines() { Engine::Http::Serve("file:", nullptr); }

    static std::string Id(int number) { return "extra" + std::to_string(number); }

private:
    class Server : public Engine::HttpExchange {
    public:
        explicit Server(int count) : _count(count) {}

        Engine::HttpReply Send(const Engine::HttpRequest& request) override {
            Engine::HttpRequest real = request;
            real.url = std::regex_replace(request.url, _extra, "/harbourlights-");
            Engine::HttpReply reply = _files.Send(real);
            if (request.url.ends_with("manifest.json")) reply.body = WithAll(reply.body);
            return reply;
        }

    private:
        std::string WithAll(const std::string& text) const {
            constexpr std::string_view kModel = "harbourlights";
            auto manifest = boost::json::parse(text);
            auto& bundles = manifest.at("Bundles").as_array();
            // Walks over a copy, because push_back may move the array's elements, and the loop
            // would also visit its own additions.
            for (const auto& bundle : boost::json::array(bundles)) {
                const std::string id(bundle.at("Id").as_string());
                if (!id.starts_with(kModel) || !(id.ends_with("tile") || id.ends_with("title"))) continue;
                // With a count of 2, "harbourlights-tile" leads to "extra0-tile" and
                // "extra1-tile", both with the hash of the original, whose file they get.
                for (int number = 0; number < _count; ++number)
                    bundles.push_back(
                        {{"Id", Id(number) + id.substr(kModel.size())}, {"Hash", bundle.at("Hash")}});
            }
            return boost::json::serialize(manifest);
        }

        const int _count;
        const std::regex _extra{"/extra[0-9]+-"};
        Engine::CurlExchange _files;
    };
};

}  // namespace Slots
