// The words that the filter for nicknames and chat blocks. Entries match anywhere in the text, so an entry must not occur
// inside harmless words. One exception: the commonest curse also blocks 시발점.
export const WORDS_BY_KIND = {
  profanity: '씨발 시발 쒸발 쉬발 씌발 쓰발 씨팔 씹할 씨부랄 시부랄 씹새 존나 죤나 좆 좃같 좃까 지랄 옘병 썅',
  parents: '느금마 느개비 느그애미 니애미 니애비 니에미 니미럴 엠창 앰창 애미없',
  insults:
    '병신 븅신 머저리 똘아이 꼴통 미친놈 미친년 개새끼 개색끼 개쉐끼 개자식 호로새끼 후레자식 쌍놈 쌍년 씹년 뒈져',
  sexual: '섹스 쎅스 포르노 씹질 자위질 강간 성폭행 성노예 육변기 창녀 젖탱이 오르가즘 조건만남 원조교제',
  slurs: '정박아 한남충 김치녀 된장녀 맘충 틀딱 급식충 니그로 짱깨 쪽바리 일베충 메갈년',
  staff: '운영자 관리자 운영진 모라솔',
  english:
    'fuck bitch asshole bullshit shithead dickhead bastard wanker slut dildo blowjob pornhub nigger nigga faggot',
} as const;

/** More for chat, where "_" stands for the gap between two words. */
export const CHAT_WORDS = {
  profanity:
    '_시_발아_ 시_발놈 시_발년 시_발새 시_발럼 시_발련 _씨_발아_ 씨_발놈 씨_발년 씨_발새 씨_발럼 씨_발련 존_나게 지_랄하',
  parents: '_니_애미 _니_애비 _니_에미 느금_마 _애미_없',
  insults:
    '_병_신아 _병_신새 _병_신이냐 _병_신이야 _병_신이네 _병_신인가 _병_신같 _병_신들 _병_신짓 _븅_신아 _개_새끼 _개_색끼 _개_쉐끼 개새_끼 _개_자식 미친_놈 미친_년 쌍_놈 쌍_년 씹_새끼 호로_새끼 후레_자식',
  sexual: '_성_폭행 _조건_만남 원조_교제',
  english:
    '_shit ohshit holyshit _cunt _pussy_ whore _piss_ pissoff dumbass dumb_ass_ jackass jack_ass_ _ass_hole _an_ass_ _you_ass_ _your_ass_ _fat_ass_ kiss_my_ass_ lick_my_ass_ _dick_ _dicks_ _cock_ _cocks_ _prick_ _twat_ f_uck fu_ck fuc_k bi_tch nig_ga',
} as const;

/** For the chat, as regular expressions: harmless neighbours that spell a blocked word, and what may follow one. */
export const HARMLESS = '머_저리|된_장녀|bulls_hit|s_hit_';
export const ENDING = 's|들?(아|야|이야|이네|이냐|네|이|가|은|는|을|를)?';
