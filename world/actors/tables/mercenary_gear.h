// What mercenaries wear on their heads, from job 6017 on; below "악세사리\", without extension. The last of
// each kind wears four things.
#pragma once

#include <iterator>

struct MercenaryGear {
    const char* files[4];
};

// clang-format off
inline constexpr MercenaryGear kMercenaryGear[] = {
    {"여\\여_털모자"},           {"여\\여_골든헤드기어"},     {"여\\여_대형금방울"},       {"여\\여_엘리스모자"},
    {"여\\여_가부키가면"},       {"여\\여_여왕의투구"},       {"여\\여_지르타스가면"},     {"여\\여_실버티아라"},
    {"여\\여_고양이모자"},
    {"여\\여_예쁜리본", "여\\여_꽃잎", "여\\여_요정의귀", "여\\여_미스틱로즈"},
    {"남\\남_간호모"},           {"남\\남_검은눈가리개"},     {"남\\남_고블린가면4호"},    {"남\\남_양모자"},
    {"남\\남_귀찮은너구리"},     {"남\\남_돈잃은자의마음"},   {"남\\남_마리오넷모자"},     {"남\\남_라이온마스크"},
    {"남\\남_클로스헬멧"},
    {"남\\남_로드카호의뿔", "남\\남_토스트", "남\\남_요정의귀", "남\\남_타키우스눈가리개"},
    {"남\\남_반창고"},           {"남\\남_분노입"},           {"남\\남_코끼리모자"},       {"남\\남_야구모자"},
    {"남\\남_장례건"},           {"남\\남_부용"},             {"남\\남_타이거마스크"},     {"남\\남_초승달투구"},
    {"남\\남_엔젤링모자"},
    {"남\\남_태양신의모자", nullptr, "남\\남_요정의귀", "남\\남_사이클롭스아이"},
};
// clang-format on

static_assert(std::size(kMercenaryGear) == 30);
