/*
 * Lays out short texts in a box around the origin and checks the letters that result: how many
 * stand on each line, how wide and what colour they are, and where their corners lie. The tests
 * change the text or the size and then read the letters. The fixture's run outlasts the quitting
 * in its destructor.
 */
#include "engine/Register.h"
#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Types.h"
#include "engine/text/TextRenderer.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

class TextTest : public testing::Test {
protected:
    TextTest()
    {
        RegisterEngine(Types::Known());
        text = &NewObject("Label").Add<TextRenderer>();
        text->SetStyle({.size = 100, .alignment = {1, 1}}); // two units high
        text->SetSize({20, 8});
    }
    ~TextTest() override { Frame::Quit(); }

    /// The number of letters on each line, spaces included.
    std::vector<int> Lines() const
    {
        // Letters on one line share exactly the same baseline, and the descending order puts the
        // top line first. A line without letters does not appear, so an empty one shows only in
        // the height.
        std::map<float, int, std::greater<>> lines;
        for (const Letter& letter : text->Letters())
            ++lines[letter.baseline];
        std::vector<int> counts;
        for (const auto& [baseline, count] : lines)
            counts.push_back(count);
        return counts;
    }

    engine::Run run;
    TextRenderer* text;
};

} // namespace

TEST_F(TextTest, LinesBreakBetweenWordsAndAtNewlines)
{
    text->SetText("one two three");
    EXPECT_THAT(Lines(), testing::ElementsAre(13));
    const Vec2 onOneLine = text->SizeWithin(0);
    text->SetSize({onOneLine.x * 0.7f, 4});
    // At 70 percent of the width the last word moves down. The space at the break is not among the
    // letters, so 13 become 7 + 5.
    EXPECT_THAT(Lines(), testing::ElementsAre(7, 5));
    EXPECT_EQ(text->SizeWithin(onOneLine.x * 0.7f).y, 2 * onOneLine.y);
    EXPECT_NEAR(text->Letters().back().corners[1].x, onOneLine.x * 0.35f, 0.1f); // at the right edge
    text->SetText("one\n\ntwo");
    EXPECT_THAT(Lines(), testing::ElementsAre(3, 3));
    EXPECT_NEAR(text->SizeWithin(0).y, 3 * onOneLine.y, 1e-4f);
}

TEST_F(TextTest, MarkupStylesLettersAndIsNotShown)
{
    text->SetText("a<b>a</b> <color=#FF0000>\xC3\xA4</color> 1 < 2");
    const std::vector<Letter> letters = text->Letters();
    // The two bytes of the umlaut make one letter, and the lone less-than sign counts as text: 4
    // visible letters, 2 more signs and digits' spaces aside, 10 with the spaces.
    ASSERT_EQ(letters.size(), 10u);
    const auto width = [](const Letter& letter) { return letter.corners[1].x - letter.corners[0].x; };
    EXPECT_GT(width(letters[1]), width(letters[0]));
    EXPECT_EQ(letters[3].color, (Color{1, 0, 0, 1}));
    EXPECT_EQ(letters[5].color, std::nullopt);
}

TEST_F(TextTest, ListenersCanMoveLettersAfterEachLayout)
{
    int layouts = 0;
    text->OnLaidOut.Add(text, [&] {
        ++layouts;
        // Reading the letters inside the event must not start another layout, or the count below
        // would pass 1.
        for (Letter& letter : text->Letters())
            letter.corners[0].y = 100;
    });
    text->SetText("up");
    EXPECT_EQ(text->Letters()[1].corners[0].y, 100);
    EXPECT_EQ(layouts, 1);
    text->SetSize({2, 2});
    EXPECT_EQ(text->Letters()[1].corners[0].y, 100);
    EXPECT_EQ(layouts, 2);
}
