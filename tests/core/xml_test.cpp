/*
 * Tests the XML reader with one text full of special cases and with several malformed ones.
 * `Parse` judges success by the root element: after malformed text the document must have none,
 * even if it began with a valid `<a>` or held one before.
 */
#include "core/xml.h"

#include <gtest/gtest.h>

namespace {

bool Parse(CXMLDocument& document, std::string_view text) {
    document.Parse(text.data(), text.data() + text.size());
    return document.FindChild("a") != nullptr;
}

}  // namespace

TEST(Xml, ReadsElementsAndTexts) {
    CXMLDocument document;
    // The byte order mark, declaration, comment and DOCTYPE are skipped, including the '>' inside
    // the comment. Names may begin with a digit, and `</C>` closes `<c>`.
    ASSERT_TRUE(Parse(document,
                      "\xef\xbb\xbf<?xml version='1.0'?>\r\n<!-- <a> > --><!DOCTYPE a>\n"
                      "<a kind=\"1\">\r\n<123>one &lt;&amp;&gt; &quot;\r\ntwo</123><_7/><b x='1'/>"
                      "<123>\xb0\xa1</123><c><123>inner</123></C></a>"));
    const CXMLElement* root = document.FindChild("a");
    const CXMLElement* number = root->FindChild("123");
    ASSERT_NE(number, nullptr);
    // Line breaks are removed, and `&quot;` stays as it is.
    EXPECT_EQ(number->GetText(), "one <&> &quot;two");
    number = number->FindNextSibling("123");
    ASSERT_NE(number, nullptr);
    EXPECT_EQ(number->GetText(), "\xb0\xa1");
    EXPECT_EQ(number->FindNextSibling("123"), nullptr);
    EXPECT_EQ(root->FindChild("c")->FindChild("123")->GetText(), "inner");
    EXPECT_EQ(root->FindChild("b")->GetText(), "");
    EXPECT_EQ(root->FindChild("missing"), nullptr);
}

TEST(Xml, RejectsMalformedText) {
    CXMLDocument document;
    for (const char* text : {"", "text", "<a>", "<a></a", "<a><b></a>", "<a></a></a>", "<a></a><!-- "}) {
        EXPECT_FALSE(Parse(document, text)) << text;
    }
    std::string deep;
    // With a recursive parser or destructor, this depth could overflow the stack.
    for (int i = 0; i < 100000; ++i) deep += "<a>";
    for (int i = 0; i < 100000; ++i) deep += "</a>";
    EXPECT_TRUE(Parse(document, deep));
}
