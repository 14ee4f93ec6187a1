// How people get words wrong, and whether a spelling really is wrong.

import { read } from '../lib/sources.mjs';
import { dictionaryForms, englishTiers, familiarity, germanForms, wordPackages } from './sources.mjs';

export const spellingPackages = [...wordPackages, 'nspell'];

const vowel = '[aeiouyáéíóúàâèêëîïôûäöü]';
const undoubled = '([bcdfgklmnprstz])\\1>$1';
const unstressed = letter => `(?<=[aeiou][^aeiou]{1,2})${letter}(?![^aeiou]es?$|[^aeiou]{2}er)(?=[^aeiou][aeiouy])`;
const doubled = letters => `(?<=${vowel})([${letters}])(?=${vowel})>$1$1`;

/**
 * "pattern>replacement", in three ranks: slips that many make, spelling by ear, and what is left for words that
 * are hard to get wrong.
 */
const slips = {
    en: [[
        undoubled, doubled('lmnprtf'), '(?<=[aeiou])c(?=[aou])>cc', 'ie(?!s$)>ei', 'ei>ie', 'ph>f', '(?<=...)[oa]r$>er',
        '(?<=...)er$>ar', '(?<=mb|nt)(?=r[ae])>e', '(?<=g)u(?=[ia])>', '(?<=[^aeiou])le(?=s?$)>el', '(?<=...)[ae]l$>le',
        'ant$>ent', 'ent$>ant', 'tch>ch', '(?<=^s|mu)c(?=[il])>', '(?<=^[rw])h>', '^w(?=r)>', '^k(?=n)>', '(?<=m)b$>',
        'dge>ge', '(?<=[^aeiou])y(?=[^aeiou])>i', 'que>ke', `${unstressed('[ioa]')}>e`, `${unstressed('e(?!r)')}>i`,
        '(?<=[aeiou][^aeiou]+)[io](?=[ntl]s?$)>e', '(?<=[aeiou][^aeiou]+)e(?=[nt]s?$)>i',
    ], [
        'ea>ee', 'ee>ea', 'oa>ow', 'ai>ay', 'ck>k', 'ey$>y', '(?<=[^aeiou])y$>ey', '(?<!s)c(?=[ei])>s', 'ou>ow',
        '(?<=[aeiou])s(?=[aeiou])>z', 'z>s', '(?<=[^aeiou])[iu]r(?=[^aeiour])>er', 'er(?=[^aeiour])>ur', 'oo>u',
        `${unstressed('e')}>a`, '(?<=[aeiou][^aeiou]+)[ou](?=[nmts]$)>a', '(?<=[aeiou])ch>tch', '(?<=..)g(?=[ei])>j',
        'au>aw', 'aw>au', 'x>cks', 'igh>i', '(?<=...)er(?=s?$)>or', '(?<=[^aeiou])o(?=[nm][^aeiou])>u', 'ow>ou',
        'oi>oy', 'oy>oi', '(?<=...)a$>er', '(?<=..)o$>oe', 'tion>sion',
    ], [
        doubled('bdgsvz'), '(?<!c)c(?=[aoulr])>k', '(?<![c])k(?=[aolr]|$)>c', '(?<=...[^aeioul])e$>', 'ck>c',
        '(?<=[aeiou])([lt])$>$1$1', '(?<=[^aeiou])i(?=[^aeiou])>y', '(?<=[^aeiou][ntmpdl]|[aeiou][ntmpdl])$>e',
        '(?<=[^aeiou])a(?=[^aeiou]e)>ai', '(?<=[^aeiou])o(?=[^aeiou]e)>oa', '(?<=[^aeiou])e(?=[^aeiour])>ea',
        '(?<=[^aeiouc])k>ck', '^w(?=[aei])>wh', 'f(?=[aeiou])>ph',
    ]],
    es: [[
        'b>v', '(?<!n)v>b', 'll>y', 'y(?=[aeiou])>ll', '(?<!c)h>', 'j(?=[eiéí])>g', 'g(?=[eiéí])>j', 'z>s',
        '(?<!s)c(?=[eiéí])>s', 'á>a', 'é>e', 'í>i', 'ó>o', 'ú>u', 'ü>u', 'm(?=[bp])>n', 'x>s', 'sc(?=[eié])>c',
    ], [
        '^(?=[aeiouá])>h', 'rr>r', '(?<=[aeiou])s(?=[aouáóú])>z', '(?<=[aeioun])s(?=[eiéí])>c', 'ñ>ni', 'gu(?=[ei])>g',
        'c(?=[eiéí])>z', '(?<=[aeiou])s(?=[ptcq])>z', 'nv>mb', 'qu>k', '^s(?=[aou])>z', '^s(?=[ei])>c', 'j(?=[aou])>g',
        '(?<=a)d(?=o$)>', 'n(?=f)>m', 'ch>sh', 'e(?=[ao])>i', 'o(?=[ae])>u', 'hue>güe', '(?<=[aeiou])s(?=[ptc])>',
    ], [
        doubled('rlstfnmp'), 'c(?=[aouáóúlr])>k', 'i(?=[aeoáéó])>y', '(?<=[aeo])i>y', 's$>z', '(?<=[aeo])(?=[aeo])>h',
        'f>ph',
    ]],
    fr: [[
        undoubled, doubled('lmnprtf'), 'ph>f', 'eau>au', '(?<!e)au>o', '(?<![cps])h>', '(?<=[^aeiou])y>i', 'è>é', 'ê>è',
        'â>a', 'ô>o', 'ï>i', 'ë>e', '(?<=.)é(?!e?s?$)>e', 'an(?=[^aeiouéèn])>en', '(?<!i)en(?=[^aeiouéèn])>an',
        'm(?=[bp])>n', '(?<=[aeioun])[tdsx]$>', 'ç>ss', 'sc(?=[ei])>s', 'œ>e', 'gn>ni',
    ], [
        '(?<=[aeiouéè])c(?=[eiéè])>ss', '(?<![aeiouéès])c(?=[eiéè])>s', '(?<=[aeiouéè])s(?=[aeiouéè])>z', 'qu>k',
        'ss(?=[eiéè])>c', 'g(?=[eiéè])>j', 'ai(?![ln])>è', 'è>ai', 'é>è', '(?<=[^aeiou])in(?=$|[^aeiouéèn])>ain',
        'ain>in', 'er$>é', 'ée$>é', 'ill>y', 'ei>è', 'z>s', 'ot?$>eau', 'eur$>eure', 'ir$>ire', 'ire$>ir', 'gu>g',
        '^s(?=[eié])>c', 'j(?=[ao])>ge', 'e(?=tt|ll|ss|rr|[crs][^aeiouéè])>è', '(?<=[aeiou])([pft])(?=[rl])>$1$1',
    ], [
        doubled('bcdgs'), '(?<!c)c(?=[aoulr])>k', '^(?=[aeiouéo])>h', 'f(?=[aeioulr])>ph',
        '(?<=[^aeioué])o(?=[^aeiounm])>au', '(?<=[^aeioué])i(?=[^aeioun])>y', '(?<=on|ou|[^aeiou]a)$>t', '^t(?!h)>th',
        '(?<=[aeiou][lrnt])e$>', '(?<=[aiu][lr])$>e', 'ch>sh', '(?<=[^aeiou])a(?=[tmr][aeiou])>â',
    ]],
    de: [[
        undoubled, doubled('lmnprtf'), 'ie>i', '(?<=[aeiouäöü])h(?=[lmnr])>', 'tz>z', 'ck>k', 'ä(?!u)>e', 'äu>eu',
        'eu>äu', '(?<=[tr])h>', 'ph>f', '^v>f', '(?<=.)v>w', '(?<![aeo])y(?!$|b)>ü', 'd$>t', '([aeo])\\1>$1', 'pf>f',
        'chs(?![st])>x', 'dt>t', '(?<=[nlr])z>tz', '(?<=[nlr])k>ck',
    ], [
        'ei>ai', 'ai>ei', '(?<![e])(?<=.)i(?=[^aeiouh][aeiou])>ie', '(?<=[^aeiouäq])([aouüö])(?=[lmnr]([aeiou]|$))>$1h',
        '(?<=[aeiou])k(?=[aeiout])>ck', '(?<=[aeiou])z>tz', '^s(?=[pt])>sch', '(?<!n)g$>k', 'b(?=$|[st])>p', 'ü>y',
        '(?<=^[^aeiouäöü]+)e(?=[^aeiou]{2})>ä', '^f(?=[aeiouäöü])>v', '^c(?!h)>k', 'sch>sh', 'qu>kw', 'ou>u',
        '(?<=[aeiou])([ltnmf])$>$1$1', '(?<=[nl])t$>d', 'x>ks', 'ng(?=e)>nng',
    ], [
        doubled('bdgs'), '^k(?=[aoulr])>c', '^t(?=[aeiou])>th', '(?<=...)er$>a', '(?<=...)el$>l', 'ü>u', 'ö>o',
        '(?<=[^aeiou])([lmn])(?=[dtpz])>$1$1', '(?<=[aeiou])([lmn])(?=[dtpzs])>$1$1', '^w>v', '^z>ts', '(?<=.)f>v',
    ]],
};

/** Spellings that some dictionaries allow, and ours may not know. */
const variants = {
    en: 'aeroplane chile chilli chillie donut jewelery pickax plough racoon sirup theatre fondu beatle snorkle vampyre',
    es: 'biquini bróculi beisbol banyo cacto coala coctel confetti futbol karate quimono vóleibol zebra ' +
        'zombie pissa harmónica hamster sandwich sanduche bumerang',
    fr: 'ognon cuiller cuillere cacahouètes cacahuetes clef nénufar spagettis zombi canoé paëlla paélia moufette',
    de: 'delphin mikrophon megaphon saxophon telephon spagetti broccoli brokoli känguruh bretzel brezn kamping',
};

/** Gives a test that is true of what is no word of the language, no accepted variant, and hurts nobody. */
export function misspellingCheck(language) {
    const words = language === 'en' ? englishTiers()
        : language === 'de' ? germanForms(familiarity('de').said).forms
        : dictionaryForms(language);
    const others = new Set(`${variants[language]} ${read(`game/words/${language}/offensive.txt`)}`
        .toLowerCase().split(/\s+/));
    return spelling => !words.has(spelling.toLowerCase()) && !others.has(spelling.toLowerCase());
}

/** What can go wrong in a word: from `start` to `end`, `text` is written instead. A lower `rank` is more usual. */
export function slipsIn(language, word) {
    const small = word.toLowerCase();
    return slips[language].flatMap((rules, rank) => rules.flatMap(rule => {
        const cut = rule.lastIndexOf('>');
        return [...small.matchAll(new RegExp(rule.slice(0, cut), 'g'))].map(found => ({
            start: found.index,
            end: found.index + found[0].length,
            text: rule.slice(cut + 1).replaceAll('$1', found[1]).toUpperCase(),
            rank,
        }));
    }));
}

/** The word with slips that lie in different places. */
export const misspell = (word, ...some) => some.toSorted((a, b) => b.start - a.start)
    .reduce((text, slip) => text.slice(0, slip.start) + slip.text + text.slice(slip.end), word);
