/*
 * Checks that content too long, too deep or too numerous is refused with an error that names the
 * template, instead of exhausting the stack or memory.
 */
#include <gmock/gmock.h>

#include "tests/support/WorldTest.h"

namespace Engine {
namespace {

using HugeContentTest = WorldTest;

TEST_F(HugeContentTest, TreesThatNoStackOrMemoryHoldsAreRefused) {
    const auto expectRefusal = [](const std::string& name, const char* reason) {
        EXPECT_THAT([&] { Content::Place(name); },
                    testing::ThrowsMessage<std::runtime_error>(
                        testing::AllOf(testing::HasSubstr(name), testing::HasSubstr(reason))));
    };
    // A path of three steps is "a/a/a", which makes three objects inside each other.
    const auto withChild = [](int steps, const std::string& child) {
        std::string path = "a";
        while (--steps > 0) path += "/a";
        return R"({"children": {")" + path + R"(": )" + child + "}}";
    };
    EXPECT_TRUE(Place(withChild(40, "{}")).Find("a/a/a"));
    expectRefusal(Write("templates", withChild(100'000, "{}")), "is too long");
    // 40 levels pass above, but 40 inside the last of another 40 make 80.
    expectRefusal(Write("templates", withChild(40, withChild(40, "{}"))), "too deep");

    std::string name = Write("templates", "{}");
    // Each template uses the one before twice, so 40 doublings ask for more than 2^40 objects.
    for (int doubling = 0; doubling < 40; ++doubling) {
        const std::string use = R"({"use": ")" + name + R"("})";
        name = Write("templates", R"({"children": {"a": )" + use + R"(, "b": )" + use + "}}");
    }
    expectRefusal(name, "too many objects");
}

}  // namespace
}  // namespace Engine
